#pragma once
#include "screens/rewards/list_item_view_ui.h"
#include "screens/screen.h"
#include "ui/button.h"
#include "ui/text.h"

// Gives a one-time reward to players who have bought the premium edition.
class PremiumRewardScene : public Screen {
public:
    Ref<ListItemViewUI> gifts;
    Ref<Button> claim;
    Ref<Text> label;  // on the button
    FIELDS(Screen, gifts, claim, label)
    OPERATIONS(Screen, Claim)
    void Claim();

protected:
    void OnEnable() override;
};
