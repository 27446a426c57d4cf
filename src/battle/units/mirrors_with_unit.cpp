#include "mirrors_with_unit.h"

REGISTER_COMPONENT(MirrorsWithUnit)

void MirrorsWithUnit::OnUpdate() {
    if (!unitAnimation || unitAnimation->IsFacingRight() == m_isFacingRight) return;
    m_isFacingRight = !m_isFacingRight;
    for (Node* node : followers) {
        if (!node) continue;
        Vec3 at = node->LocalPosition();
        at.x = -at.x;
        node->SetLocalPosition(at);
        if (auto* picture = node->Get<Animator>()) picture->SetFacingRight(m_isFacingRight);
    }
}
