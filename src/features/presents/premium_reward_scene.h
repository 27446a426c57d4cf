#pragma once
#include "screens/rewards/list_item_view_ui.h"
#include "screens/ss_controller.h"
#include "ui/button.h"
#include "ui/text.h"

// Thanks to whoever has bought the premium edition, once.
class PremiumRewardScene : public SSController {
public:
    Ref<ListItemViewUI> gifts;
    Ref<Button> claim;
    Ref<Text> label;  // on the button
    FIELDS(SSController, gifts, claim, label)
    OPERATIONS(SSController, Claim)
    void Claim();

protected:
    void OnEnable() override;
};
