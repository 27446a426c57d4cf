#pragma once
#include "screens/rewards/list_item_view_ui.h"
#include "screens/screen.h"

// Makes up for something that went wrong, once. The server says with what.
class CompensationScene : public Screen {
public:
    Ref<ListItemViewUI> gifts;
    FIELDS(Screen, gifts)
    void OnOpen() override;
};
