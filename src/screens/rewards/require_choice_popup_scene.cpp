#include "require_choice_popup_scene.h"

REGISTER_COMPONENT(RequireChoicePopupScene)

void RequireChoicePopupScene::OnSet(const std::any& data) {
    const auto* given = std::any_cast<RequireChoicePopupData>(&data);
    if (!given) return contentLb->Write("");
    m_callback = given->callback;
    contentLb->Write(given->message);
    leftItem->SetData(given->leftItem);
    rightItem->SetData(given->rightItem);
    leftBtn->interactable = given->leftItem.quantity > 0;
    rightBtn->interactable = given->rightItem.quantity > 0;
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
