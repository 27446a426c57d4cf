#include "tutorial_hint.h"

#include "base/local_storage.h"
#include "features/worldmap/hub_hooks.h"
#include "tutorial_target.h"

REGISTER_COMPONENT(TutorialHint)

TutorialHint* TutorialHint::Open(Node* target, const std::string& key, std::function<void()> callback,
                                 const char* last) {
    const Canvas* canvas = target && target->IsActive() ? target->GetInParents<Canvas>() : nullptr;
    const auto* original = canvas ? World::Get().templates.Get<TutorialHint>("Tutorial/Hint") : nullptr;
    if (!original) return nullptr;
    TutorialHint& hint = Instantiate(*original, &canvas->GetNode());
    hint.GetNode().name = "Hint";
    hint.m_target = target;
    if (last) hint.m_rowEnd = TutorialTarget::Find(last);
    hint.m_callback = std::move(callback);
    hint.guideText->ShowKey(key);
    hint.FollowTarget();
    return &hint;
}

void TutorialHint::OpenOnWorldMap(const char* target, const char* key, const char* told, const char* last) {
    constexpr int kMost = 2;
    const int count = LocalStorage::Get().GetInt(told);
    if (count >= kMost || TutorialTarget::Find("WorldMap/Hint") || !Open(TutorialTarget::Find(target), key, {}, last))
        return;
    LocalStorage::Get().SetInt(told, count + 1);
    HubHooks::isGuided = true;
}

// The arrow comes from above, or from below where there is no room. The words stand beside it, to the right if they
// can: what is above and below the widget mostly belongs to it.
void TutorialHint::FollowTarget() {
    if (!m_target || !m_target->IsActive()) return GetNode().Destroy();
    constexpr float kArrow = 150, kAside = 236, kHalfBubble = 190, kHeight = 74, kFinger = 96;
    const LayoutFrame frame = Layout::FrameOf(*m_target);
    const Vec2 pixel = frame.Middle(), screen = Ui::Get().Pixels();
    const float unit = Ui::Get().Scale();
    const Vec2 size = frame.Size() * (frame.scale / unit);
    const float half = size.y / 2;
    Layout::MoveToPixel(GetNode(), pixel);
    // Wherever he touches it, the hint has been followed.
    Get<Rect>()->size = {std::max(size.x, kFinger), std::max(size.y, kFinger)};
    const float side = pixel.y > (half + kArrow) * unit ? 1 : -1,
                way = pixel.x + (kAside + kHalfBubble) * unit < screen.x ? 1 : -1;
    arrow->SetLocalPosition({0, side * half, 0});
    arrow->SetLocalAngle(side > 0 ? 0 : 180);
    arrow->SetLocalScale({way * side, 1, 1});
    if (!m_rowEnd || !m_rowEnd->IsActive()) return bubble->SetLocalPosition({way * kAside, side * (half + kHeight), 0});
    const LayoutFrame last = Layout::FrameOf(*m_rowEnd);
    const Vec2 distance = (last.Middle() - pixel) * (1 / unit);
    bubble->SetLocalPosition({distance.x + last.Size().x * last.scale / unit / 2 + kHalfBubble, -distance.y, 0});
}

void TutorialHint::PressTarget() {
    pressesTarget = true;
    Finish();
}

void TutorialHint::Finish() {
    const auto callback = std::exchange(m_callback, nullptr);
    const Ref<Node> target = m_target;
    GetNode().Destroy();
    if (target && pressesTarget) TutorialTarget::Press(*target);
    if (callback) callback();
}
