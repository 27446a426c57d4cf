#include "require_buy_item_scene.h"

REGISTER_COMPONENT(RequireBuyItemScene)

void RequireBuyItemScene::OnSet(const std::any& data) {
    if (const auto* given = std::any_cast<RequireBuyItemData>(&data)) m_data = *given;
    requireLb->Write(m_data.require);
    for (const auto& item : m_data.items) Instantiate(*giftPrefab, layout).Get<RewardItemUI>()->SetData(*item);
    showAskToDay->SetActive(m_data.questionShowAskToDay);
    tickAskTodayGo->SetActive(false);
}

void RequireBuyItemScene::OnClickBtn(int isOk) {
    m_isOk = isOk != 0;
    Close();
}

void RequireBuyItemScene::OnHide() {
    const RequireBuyItemData data = std::exchange(m_data, {});
    if (data.callback) data.callback(m_isOk);
    if (data.callbackShowAsk) data.callbackShowAsk(tickAskTodayGo->IsActive());
}
