#include "premium_reward_scene.h"

#include "base/build_settings.h"
#include "design/game_tables.h"
#include "features/worldmap/hub_hooks.h"
#include "player/profile.h"
#include "player/progress.h"
#include "player/rewards.h"
#include "screens/popups.h"
#include "screens/screen_stack.h"

REGISTER_COMPONENT(PremiumRewardScene)

static bool IsUnclaimed() { return BuildSettings::Instance().isBuy && !Profile<Progress>().hasClaimedPremiumReward; }

static const HubHooks::AutoPopup popup(85, [] {
    if (!IsUnclaimed() || !Profile<Progress>().HasWonMap(1)) return false;
    ScreenStack::Instance().PopUp("RewardPremiumVersion");
    return true;
});

void PremiumRewardScene::OnEnable() {
    gifts->SetData(GameTables::Instance().premiumRewards);
    claim->interactable = IsUnclaimed();
    label->ShowKey(IsUnclaimed() ? "quest/claim_state_0" : "quest/claim_state_1");
}

void PremiumRewardScene::Claim() {
    if (!IsUnclaimed()) return;
    const Gifts rewards = GameTables::Instance().premiumRewards;
    Rewards::Give(rewards, true, "android_premium_reward");
    Profile<Progress>().hasClaimedPremiumReward = true;
    Profile<Progress>().SaveSoon();
    OnEnable();
    Popups::ShowGifts(rewards);
}
