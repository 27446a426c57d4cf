#include "notify_popup_scene.h"

#include "ui/clips.h"

REGISTER_COMPONENT(NotifyPopupScene)

void NotifyPopupScene::OnSet(const Notice& notice) {
    constexpr float kLeastWidth = 500, kAround = 50, kHeight = 100;
    lbText->Write(notice.text);
    imgBg->Get<Rect>()->size = {std::max(kLeastWidth, lbText->WrittenSize().x + kAround), kHeight};
    Start(GoingByItself());
}

// In real time: notices also come while the battle stands still.
Routine NotifyPopupScene::GoingByItself() {
    co_await RealSeconds(2);
    Hide();
}

// Without the ScreenStack: something else may have opened above it meanwhile.
void NotifyPopupScene::Hide() { Get<Clips>()->Play("hide", Bind<&NotifyPopupScene::Finish>(this)); }
void NotifyPopupScene::Finish() { GetNode().Destroy(); }
