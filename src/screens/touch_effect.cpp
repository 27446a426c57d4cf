#include "touch_effect.h"

#include "ui/ui.h"

REGISTER_COMPONENT(TouchEffect)

void TouchEffect::OnUpdate() {
    const Touch* touch = Ui::Get().input.First();
    const auto& elements = GetNode().Children();
    if (!touch || touch->since == m_since || elements.empty()) return;
    m_since = touch->since;
    Node& element = *elements[m_next++ % elements.size()];
    Layout::PlaceAt(element, touch->at);
    element.SetActive(false);  // its clip begins anew
    element.SetActive(true);
}
