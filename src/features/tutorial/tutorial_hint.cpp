#include "tutorial_hint.h"

#include "base/local_storage.h"
#include "features/worldmap/hub_hooks.h"
#include "tutorial_target.h"

REGISTER_COMPONENT(TutorialHint)

TutorialHint* TutorialHint::Open(Node* target, const std::string& key, std::function<void()> onClosed,
                                 const char* rowEnd) {
    const Canvas* canvas = target && target->IsActive() ? target->GetInParents<Canvas>() : nullptr;
    const auto* original = canvas ? World::Get().templates.Get<TutorialHint>("Tutorial/Hint") : nullptr;
    if (!original) return nullptr;
    TutorialHint& hint = Instantiate(*original, &canvas->GetNode());
    hint.GetNode().name = "Hint";
    hint.m_target = target;
    if (rowEnd) hint.m_rowEnd = TutorialTarget::Find(rowEnd);
    hint.m_onClosed = std::move(onClosed);
    hint.guideText->ShowKey(key);
    hint.FollowTarget();
    return &hint;
}

void TutorialHint::OpenOnWorldMap(const char* target, const char* key, const char* countKey, const char* rowEnd) {
    constexpr int kMaxTimes = 2;
    const int count = LocalStorage::Get().GetInt(countKey);
    if (count >= kMaxTimes || TutorialTarget::Find("WorldMap/Hint") ||
        !Open(TutorialTarget::Find(target), key, {}, rowEnd))
        return;
    LocalStorage::Get().SetInt(countKey, count + 1);
    HubHooks::areDailyPopupsBlocked = true;
}

// The arrow points down at the widget, or up if there is no room above. The text stands beside the arrow, on the right
// if there is room, since the space above and below often belongs to the widget.
void TutorialHint::FollowTarget() {
    if (!m_target || !m_target->IsActive()) return GetNode().Destroy();
    constexpr float kArrowLength = 150, kBubbleDistance = 236, kHalfBubble = 190, kBubbleHeight = 74,
                    kMinTouchSize = 96;
    const LayoutFrame frame = Layout::FrameOf(*m_target);
    const Vec2 pixel = frame.Middle(), screen = Ui::Get().Pixels();
    const float unit = Ui::Get().Scale();
    const Vec2 size = frame.Size() * (frame.scale / unit);
    const float half = size.y / 2;
    Layout::MoveToPixel(GetNode(), pixel);
    // The hint covers the whole widget, so that a tap anywhere on the widget counts.
    Get<Rect>()->size = {std::max(size.x, kMinTouchSize), std::max(size.y, kMinTouchSize)};
    const float vertical = pixel.y > (half + kArrowLength) * unit ? 1 : -1,
                horizontal = pixel.x + (kBubbleDistance + kHalfBubble) * unit < screen.x ? 1 : -1;
    arrow->SetLocalPosition({0, vertical * half, 0});
    arrow->SetLocalAngle(vertical > 0 ? 0 : 180);
    arrow->SetLocalScale({horizontal * vertical, 1, 1});
    if (!m_rowEnd || !m_rowEnd->IsActive())
        return bubble->SetLocalPosition({horizontal * kBubbleDistance, vertical * (half + kBubbleHeight), 0});
    const LayoutFrame rowEnd = Layout::FrameOf(*m_rowEnd);
    const Vec2 distance = (rowEnd.Middle() - pixel) * (1 / unit);
    bubble->SetLocalPosition({distance.x + rowEnd.Size().x * rowEnd.scale / unit / 2 + kHalfBubble, -distance.y, 0});
}

void TutorialHint::PressTarget() {
    pressesTarget = true;
    Finish();
}

void TutorialHint::Dismiss() {
    pressesTarget = false;
    Finish();
}

void TutorialHint::Finish() {
    const auto onClosed = std::exchange(m_onClosed, nullptr);
    const Ref<Node> target = m_target;
    GetNode().Destroy();
    if (target && pressesTarget) TutorialTarget::Press(*target);
    if (onClosed) onClosed();
}
