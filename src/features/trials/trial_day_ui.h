#pragma once
#include "screens/rewards/list_item_view_ui.h"
#include "ui/image.h"
#include "ui/text.h"

class TrialHeroData;

// A day of the round: its hero and what a victory brings.
class TrialDayUI : public Component {
public:
    Ref<Text> day;
    Ref<Image> portrait;
    Ref<ListItemViewUI> gifts;
    bool isLarge = false;  // the whole figure
    FIELDS(Component, day, portrait, gifts, isLarge)

    void Show(const TrialHeroData& trial, int number, int times = 1);  // number: from 0; times: he gets all of it
};
