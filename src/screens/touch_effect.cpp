#include "touch_effect.h"

#include "ui/ui.h"

REGISTER_COMPONENT(TouchEffect)

void TouchEffect::OnUpdate() {
    const Touch* touch = Ui::Get().input.FirstTouch();
    const auto& elements = GetNode().Children();
    if (!touch || touch->startTime == m_lastTouch || elements.empty()) return;
    m_lastTouch = touch->startTime;
    Node& element = *elements[m_next++ % elements.size()];
    element.SetActive(false);  // restarts its clip
    element.SetActive(true);
    Layout::MoveToPixel(element, touch->at);  // only active objects have a position on the screen
}
