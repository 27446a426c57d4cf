#include "reward_gift_popup_battle_pass_scene.h"

REGISTER_COMPONENT(RewardGiftPopupBattlePassScene)

void RewardGiftPopupBattlePassScene::OnSet(const std::any& data) {
    const auto* given = std::any_cast<RewardGiftBattlePassPopupData>(&data);
    m_data = given ? *given : RewardGiftBattlePassPopupData();
    freeItem->SetData(m_data.freeGifts);
    preItem->SetData(m_data.preGifts);
    preTitle->Show(m_data.isBuyPremium ? "event/premium_reward" : "event/premium_reward_description");
    buyBattlePassBtn->SetActive(!m_data.isBuyPremium);
}
