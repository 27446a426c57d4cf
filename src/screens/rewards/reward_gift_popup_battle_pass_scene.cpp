#include "reward_gift_popup_battle_pass_scene.h"

REGISTER_COMPONENT(RewardGiftPopupBattlePassScene)

void RewardGiftPopupBattlePassScene::OnOpenWith(const PassRewards& rewards) {
    m_onAnswer = rewards.answer;
    freeItems->SetData(rewards.free);
    premiumItems->SetData(rewards.paid);
    premiumTitle->ShowKey(rewards.hasPass ? "event/premium_reward" : "event/premium_reward_description");
    buyBattlePassBtn->SetActive(!rewards.hasPass);
}

void RewardGiftPopupBattlePassScene::Answer(PassRewards::Answer answer) {
    Close();
    if (const auto onAnswer = m_onAnswer) onAnswer(answer);
}
