#include "require_choice_popup_scene.h"

REGISTER_COMPONENT(RequireChoicePopupScene)

void RequireChoicePopupScene::OnSet(const std::any& data) {
    const auto* given = std::any_cast<RequireChoicePopupData>(&data);
    if (!given) return ContentLb->Write("");
    m_callback = given->callback;
    ContentLb->Write(given->message);
    leftItem->SetData(given->leftItem);
    rightItem->SetData(given->rightItem);
    leftBtn->interactable = given->leftItem.Quantity > 0;
    rightBtn->interactable = given->rightItem.Quantity > 0;
}

void RequireChoicePopupScene::OnClickBtn(int index) {
    m_answer = index == 0   ? RequireChoiceCallbackType::RewardVideo
               : index == 1 ? RequireChoiceCallbackType::Gem
                            : RequireChoiceCallbackType::Exit;
    Close();
}

void RequireChoicePopupScene::OnDisable() {
    if (const auto callback = std::exchange(m_callback, nullptr)) callback(m_answer);
}
