#include "notify_popup_scene.h"

#include "frame/ss_scene_manager.h"
#include "ui/text.h"

REGISTER_COMPONENT(NotifyPopupScene)

void NotifyPopupScene::OnSet(const std::any& data) {
    constexpr float kLeastWidth = 500, kAround = 50, kHeight = 100;
    if (const auto* words = std::any_cast<std::string>(&data)) {
        lbText->Write(*words);
        imgBg->Get<Rect>()->size = {std::max(kLeastWidth, lbText->WrittenSize().x + kAround), kHeight};
    }
    Start(IEHide());
}

// In real time: notices also come while the battle stands still.
Routine NotifyPopupScene::IEHide() {
    co_await RealSeconds(2);
    if (SSSceneManager::Instance().Front() == this) Close();
}
