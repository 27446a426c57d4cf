#include "reward_gift_popup_battle_pass_scene.h"

REGISTER_COMPONENT(RewardGiftPopupBattlePassScene)

void RewardGiftPopupBattlePassScene::OnOpenWith(const PassRewards& news) {
    m_onAnswer = news.answer;
    freeItems->SetData(news.free);
    premiumItems->SetData(news.paid);
    premiumTitle->ShowKey(news.hasPass ? "event/premium_reward" : "event/premium_reward_description");
    buyBattlePassBtn->SetActive(!news.hasPass);
}
