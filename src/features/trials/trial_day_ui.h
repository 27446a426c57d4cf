#pragma once
#include "screens/rewards/list_item_view_ui.h"
#include "ui/image.h"
#include "ui/text.h"

class TrialHeroData;

// A day of the hero trials: its hero, and the gifts for a victory.
class TrialDayUI : public Component {
public:
    Ref<Text> day;
    Ref<Image> portrait;
    Ref<ListItemViewUI> gifts;
    bool isLarge = false;  // shows the whole hero instead of the head
    FIELDS(Component, day, portrait, gifts, isLarge)

    void Show(const TrialHeroData& trial, int index, int times = 1);  // times: factor for the gifts
};
