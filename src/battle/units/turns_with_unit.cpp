#include "turns_with_unit.h"

REGISTER_COMPONENT(TurnsWithUnit)

void TurnsWithUnit::OnUpdate() {
    if (!objectFollow || objectFollow->FacesRight() == m_isFlipX) return;
    m_isFlipX = !m_isFlipX;
    for (Node* node : followers) {
        if (!node) continue;
        Vec3 at = node->LocalPosition();
        at.x = -at.x;
        node->SetLocalPosition(at);
        if (auto* picture = node->Get<Animator>()) picture->FaceRight(m_isFlipX);
    }
}
