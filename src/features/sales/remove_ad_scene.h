#pragma once
#include "screens/rewards/list_item_view_ui.h"
#include "screens/ss_controller.h"
#include "ui/text.h"

// All gifts for videos without the videos, for ever.
class RemoveAdScene : public SSController {
public:
    Ref<ListItemViewUI> gifts;  // that come with it
    Ref<Text> price;
    FIELDS(SSController, gifts, price)
    OPERATIONS(SSController, Buy)
    void OnSet(const std::any& data) override;
    void Buy();
};
