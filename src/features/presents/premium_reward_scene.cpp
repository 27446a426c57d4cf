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

static bool IsWaiting() { return BuildSettings::Instance().isBuy && !Profile<Progress>().hasClaimPremiumReward; }

static const HubHooks::Popup popup(85, [] {
    if (!IsWaiting() || !Profile<Progress>().HasWonMap(1)) return false;
    ScreenStack::Instance().PopUp("RewardPremiumVersion");
    return true;
});

void PremiumRewardScene::OnEnable() {
    gifts->SetData(GameTables::Instance().premiumRewards);
    claim->interactable = IsWaiting();
    label->Show(IsWaiting() ? "quest/claim_state_0" : "quest/claim_state_1");
}

void PremiumRewardScene::Claim() {
    if (!IsWaiting()) return;
    const Gifts rewards = GameTables::Instance().premiumRewards;
    Rewards::AddData(rewards, true, "android_premium_reward");
    Profile<Progress>().ClaimPremiumReward();
    Profile<Progress>().SaveData();
    OnEnable();
    Popups::ShowGifts(rewards);
}
