#include "notify_popup_scene.h"

#include "ui/clips.h"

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
    Hide();
}

// Without the screen manager: something else may have opened above it meanwhile.
void NotifyPopupScene::Hide() { Get<Clips>()->Play("hide", Bind<&NotifyPopupScene::Finish>(this)); }
void NotifyPopupScene::Finish() { GetNode().Destroy(); }
