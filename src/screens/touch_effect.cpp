#include "touch_effect.h"

#include "ui/ui.h"

REGISTER_COMPONENT(TouchEffect)

void TouchEffect::OnUpdate() {
    const auto& [place, time] = Ui::Get().input.lastPress;
    const auto& elements = GetNode().Children();
    if (time == m_lastTouch || elements.empty()) return;
    m_lastTouch = time;
    Node& element = *elements[m_next++ % elements.size()];
    element.SetActive(false);  // restarts its clip
    element.SetActive(true);
    Layout::MoveToPixel(element, place);  // only active objects have a position on the screen
}
