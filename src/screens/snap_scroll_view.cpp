#include "snap_scroll_view.h"

REGISTER_COMPONENT(SnapScrollView)

void SnapScrollView::ShowItemOffset(int offset) {
    constexpr float kSeconds = 0.2f;
    const float goal = float(std::clamp(Page() + offset, 0, PageCount() - 1)) * page;
    ScrollTo(horizontal ? Vec2{goal, 0} : Vec2{0, goal}, kSeconds);
}

void SnapScrollView::OnUpdate() {
    page = horizontal ? ViewSize().x : ViewSize().y;
    ScrollView::OnUpdate();
    if (next) next->interactable = Page() < PageCount() - 1;
    if (previous) previous->interactable = Page() > 0;
}
