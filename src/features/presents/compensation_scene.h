#pragma once
#include "screens/rewards/list_item_view_ui.h"
#include "screens/ss_controller.h"

// Makes up for something that went wrong, once. The server says with what.
class CompensationScene : public SSController {
public:
    Ref<ListItemViewUI> gifts;
    FIELDS(SSController, gifts)
    void OnSet(const std::any& data) override;
};
