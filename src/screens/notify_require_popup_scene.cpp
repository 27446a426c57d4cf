#include "notify_require_popup_scene.h"

#include "ui/text.h"

REGISTER_COMPONENT(NotifyRequirePopupScene)

void NotifyRequirePopupScene::OnSet(const Message& message) {
    m_answer = message.answer;
    lbText->Write(message.text);
    if (btnNameLb && !message.button.empty()) btnNameLb->Write(message.button);
    if (message.title.empty()) titleLb->Show("popup/title_require");
    else titleLb->Write(message.title);
}

void NotifyRequirePopupScene::OnClickBtn() {
    m_isOk = true;
    Close();
}

void NotifyRequirePopupScene::OnDisable() {
    if (const auto answer = std::exchange(m_answer, nullptr)) answer(m_isOk);
}
