#include "notify_require_popup_scene.h"

#include "ui/text.h"

REGISTER_COMPONENT(NotifyRequirePopupScene)

void NotifyRequirePopupScene::OnSet(const std::any& data) {
    std::string title;
    if (const auto* message = std::any_cast<NotifyRequirePopupData>(&data)) {
        title = message->title;
        lbText->Write(message->content);
    } else if (const auto* question = std::any_cast<NotifyButtonPopupData>(&data)) {
        title = question->title;
        lbText->Write(question->content);
        if (btnNameLb && !question->buttonName.empty()) btnNameLb->Write(question->buttonName);
        m_callback = question->callback;
    }
    if (title.empty()) titleLb->Show("popup/title_require");
    else titleLb->Write(title);
}

void NotifyRequirePopupScene::OnClickBtn() {
    m_isOk = true;
    Close();
}

void NotifyRequirePopupScene::OnDisable() {
    if (const auto callback = std::exchange(m_callback, nullptr)) callback(m_isOk);
}
