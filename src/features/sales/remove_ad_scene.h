#pragma once
#include "screens/rewards/list_item_view_ui.h"
#include "screens/screen.h"
#include "ui/text.h"

// Sells the removal of ads: the player then gets all gifts for videos without watching them.
class RemoveAdScene : public Screen {
public:
    Ref<ListItemViewUI> gifts;  // in addition to the removal
    Ref<Text> price;
    FIELDS(Screen, gifts, price)
    OPERATIONS(Screen, Buy)
    void OnOpen() override;
    void Buy();
};
