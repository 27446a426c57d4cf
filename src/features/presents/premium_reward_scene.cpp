#include "premium_reward_scene.h"

#include "base/lock_scene.h"
#include "design/base_data.h"
#include "features/worldmap/hub_hooks.h"
#include "player/base_user.h"
#include "player/info.h"
#include "player/reward_utils.h"
#include "screens/pop_up_utils.h"
#include "screens/ss_scene_manager.h"

REGISTER_COMPONENT(PremiumRewardScene)

static bool IsWaiting() { return LockScene::Instance().IsBuy && !Profile<Info>().hasClaimPremiumReward; }

static const HubHooks::Popup popup(85, [] {
    if (!IsWaiting() || !Profile<Info>().CheckUnlockMap(1)) return false;
    SSSceneManager::Instance().PopUp("RewardPremiumVersion");
    return true;
});

void PremiumRewardScene::OnEnable() {
    gifts->SetData(BaseData::Instance().premiumRewards);
    claim->interactable = IsWaiting();
    label->Show(IsWaiting() ? "quest/claim_state_0" : "quest/claim_state_1");
}

void PremiumRewardScene::Claim() {
    if (!IsWaiting()) return;
    const Gifts rewards = BaseData::Instance().premiumRewards;
    RewardUtils::AddData(rewards, true, "android_premium_reward");
    Profile<Info>().ClaimPremiumReward();
    Profile<Info>().SaveData();
    OnEnable();
    PopUpUtils::ShowGiftPopup(rewards);
}
