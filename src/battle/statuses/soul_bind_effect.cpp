#include "soul_bind_effect.h"

#include "battle/units/base_unit.h"

REGISTER_COMPONENT(SoulBindEffect)

void SoulBindEffect::Init(const Vec3& startPoint, BaseUnit* unit) {
    m_start = startPoint;
    target = unit;
    Init();
}

void SoulBindEffect::Apply() {
    StunEffect::Apply();
    if (m_picture) m_picture->StretchTo(m_start);
}
