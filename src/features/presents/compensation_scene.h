#pragma once
#include "screens/rewards/list_item_view_ui.h"
#include "screens/screen.h"

// Gives the player the compensation gifts, once.
class CompensationScene : public Screen {
public:
    Ref<ListItemViewUI> gifts;
    FIELDS(Screen, gifts)
    void OnOpen() override;
};
