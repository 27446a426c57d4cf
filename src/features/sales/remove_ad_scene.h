#pragma once
#include "screens/rewards/list_item_view_ui.h"
#include "screens/screen.h"
#include "ui/text.h"

// All gifts for videos without the videos, for ever.
class RemoveAdScene : public Screen {
public:
    Ref<ListItemViewUI> gifts;  // that come with it
    Ref<Text> price;
    FIELDS(Screen, gifts, price)
    OPERATIONS(Screen, Buy)
    void OnOpen() override;
    void Buy();
};
