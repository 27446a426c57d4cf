#include "snap_scroll_view.h"

REGISTER_COMPONENT(SnapScrollView)

void SnapScrollView::ScrollPages(int offset) {
    constexpr float kSeconds = 0.2f;
    const float target = float(std::clamp(CurrentPage() + offset, 0, PageCount() - 1)) * pageSize;
    ScrollTo(horizontal ? Vec2{target, 0} : Vec2{0, target}, kSeconds);
}

void SnapScrollView::OnUpdate() {
    pageSize = horizontal ? ViewSize().x : ViewSize().y;
    ScrollView::OnUpdate();
    if (next) next->interactable = CurrentPage() < PageCount() - 1;
    if (previous) previous->interactable = CurrentPage() > 0;
}
