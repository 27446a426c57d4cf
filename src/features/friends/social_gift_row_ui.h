#pragma once
#include "screens/rewards/reward_item_ui.h"
#include "screens/screen_part.h"
#include "social_gifts.h"
#include "ui/progress_bar.h"

// One way to bring friends to the game, with its next gift. Hidden if it is not offered.
class SocialGiftRowUI : public Component, public ScreenPart {
public:
    SocialAction action = SocialAction::LIKE;
    Ref<Text> count;
    Ref<ProgressBar> bar;
    Ref<RewardItemUI> gift;
    Ref<Node> taken;  // shown instead of the gift once the limit is reached
    FIELDS(Component, action, count, bar, gift, taken)
    OPERATIONS(Component, Begin)
    void Begin() { SocialGifts::Begin(action); }
    void Refresh() override;
};
