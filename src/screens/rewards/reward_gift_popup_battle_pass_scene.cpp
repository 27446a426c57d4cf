#include "reward_gift_popup_battle_pass_scene.h"

REGISTER_COMPONENT(RewardGiftPopupBattlePassScene)

void RewardGiftPopupBattlePassScene::OnSet(const PassNews& news) {
    m_told = news.answer;
    freeItem->SetData(news.free);
    preItem->SetData(news.paid);
    preTitle->Show(news.hasPass ? "event/premium_reward" : "event/premium_reward_description");
    buyBattlePassBtn->SetActive(!news.hasPass);
}
