#include "notify_require_popup_scene.h"

#include "ui/text.h"

REGISTER_COMPONENT(NotifyRequirePopupScene)

void NotifyRequirePopupScene::OnOpenWith(const Message& message) {
    m_answer = message.answer;
    lbText->SetText(message.text);
    if (btnNameLb && !message.button.empty()) btnNameLb->SetText(message.button);
    if (message.title.empty()) titleLb->ShowKey("popup/title_require");
    else titleLb->SetText(message.title);
}

void NotifyRequirePopupScene::OnClickBtn() {
    m_isOk = true;
    Close();
}

void NotifyRequirePopupScene::OnDisable() {
    if (const auto answer = std::exchange(m_answer, nullptr)) answer(m_isOk);
}
