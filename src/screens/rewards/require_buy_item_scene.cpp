#include "require_buy_item_scene.h"

REGISTER_COMPONENT(RequireBuyItemScene)

void RequireBuyItemScene::OnSet(const DealQuestion& question) {
    m_question = question;
    requireLb->Write(question.text);
    for (const auto& item : question.things) Instantiate(*giftPrefab, layout).Get<RewardItemUI>()->SetData(*item);
    showAskToDay->SetActive(question.notAgainToday != nullptr);
    tickAskTodayGo->SetActive(false);
}

void RequireBuyItemScene::OnClickBtn(int isOk) {
    m_isOk = isOk != 0;
    Close();
}

void RequireBuyItemScene::OnHide() {
    const DealQuestion question = std::exchange(m_question, {});
    if (question.answer) question.answer(m_isOk);
    if (question.notAgainToday) question.notAgainToday(tickAskTodayGo->IsActive());
}
