#include "notify_popup_scene.h"

#include "ui/tween_clips.h"

REGISTER_COMPONENT(NotifyPopupScene)

void NotifyPopupScene::OnOpenWith(const Notice& notice) {
    constexpr float kMinWidth = 500, kPadding = 50, kHeight = 100;
    lbText->SetText(notice.text);
    imgBg->Get<Rect>()->size = {std::max(kMinWidth, lbText->TextSize().x + kPadding), kHeight};
    Start(HidingAfterDelay());
}

// In real time, because notices also appear while the battle is paused.
Routine NotifyPopupScene::HidingAfterDelay() {
    co_await RealSeconds(2);
    Hide();
}

// Does not wait for ScreenStack::Close, because another popup may be above this one.
void NotifyPopupScene::Hide() { Get<TweenClips>()->Play("hide", Bind<&NotifyPopupScene::Finish>(this)); }
void NotifyPopupScene::Finish() { GetNode().Destroy(); }
