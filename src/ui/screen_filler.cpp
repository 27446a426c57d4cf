#include "screen_filler.h"

#include "ui.h"

#include <algorithm>

REGISTER_COMPONENT(ScreenFiller)

void ScreenFiller::AdjustFrame(LayoutFrame& frame) {
    const Vec2 screen = Ui::Get().Size(), size = frame.Size();
    const float grow = std::max({1.0f, screen.x / size.x, screen.y / size.y});
    frame.right = frame.right * grow;
    frame.up = frame.up * grow;
}
