#include "stun_circle.h"

#include "battle/statuses/afflict.h"

REGISTER_COMPONENT(StunCircle)

void StunCircle::Init(float radius, float stunTime, const Vec3& position, float delay) {
    m_radius = radius;
    m_stunTime = stunTime;
    GetNode().SetPosition(position);
    Invoke<&StunCircle::StunAll>(delay);
}

void StunCircle::StunAll() {
    ForEachUnitAround(m_radius, GetNode().Layer(), [this](BaseUnit& unit) { Afflict::Stun(unit, m_stunTime); });
    ReturnToPool();
}
