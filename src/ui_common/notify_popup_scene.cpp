#include "notify_popup_scene.h"

void NotifyPopupScene::OnSet(const std::any& data) {
    const auto* text = std::any_cast<std::string>(&data);
    if (lbText && text) {
        lbText->Write(*text);
        if (imgBg) imgBg->size = Vec2(std::max(500.0f, lbText->WrittenSize().x + 50), 100);
    }
    Start(IEHide());
}

Routine NotifyPopupScene::IEHide() {
    co_await RealSeconds(2);
    Close();
}

REGISTER_COMPONENT(NotifyPopupScene)
