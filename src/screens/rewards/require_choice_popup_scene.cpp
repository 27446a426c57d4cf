#include "require_choice_popup_scene.h"

REGISTER_COMPONENT(RequireChoicePopupScene)

void RequireChoicePopupScene::OnOpenWith(const TwoItemChoice& choice) {
    m_onAnswer = choice.answer;
    contentLb->SetText(choice.text);
    leftItem->SetData(choice.left);
    rightItem->SetData(choice.right);
    leftBtn->interactable = choice.left.quantity > 0;
    rightBtn->interactable = choice.right.quantity > 0;
}

void RequireChoicePopupScene::OnClickBtn(int answer) {
    m_answer = TwoItemChoice::Answer(answer);
    Close();
}

void RequireChoicePopupScene::OnDisable() {
    if (const auto onAnswer = std::exchange(m_onAnswer, nullptr)) onAnswer(m_answer);
}
