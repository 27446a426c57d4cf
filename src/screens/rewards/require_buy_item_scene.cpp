#include "require_buy_item_scene.h"

REGISTER_COMPONENT(RequireBuyItemScene)

void RequireBuyItemScene::OnOpenWith(const PurchaseQuestion& question) {
    m_question = question;
    questionLb->SetText(question.text);
    for (const auto& item : question.items) Instantiate(*giftPrefab, layout).Get<RewardItemUI>()->SetData(*item);
    notTodayBox->SetActive(question.notAgainToday != nullptr);
    notTodayTick->SetActive(false);
}

void RequireBuyItemScene::OnClickBtn(int isOk) {
    m_isOk = isOk != 0;
    Close();
}

void RequireBuyItemScene::OnHide() {
    const PurchaseQuestion question = std::exchange(m_question, {});
    if (question.answer) question.answer(m_isOk);
    if (question.notAgainToday) question.notAgainToday(notTodayTick->IsActive());
}
