#include "stun_circle.h"

#include "battle/statuses/afflict.h"

REGISTER_COMPONENT(StunCircle)

void StunCircle::Init(float region, float time, const Vec3& position, float timeDelay) {
    m_radius = region;
    m_stunTime = time;
    GetNode().SetPosition(position);
    Invoke<&StunCircle::StunAll>(timeDelay);
}

void StunCircle::StunAll() {
    ForEachUnitAround(m_radius, GetNode().Layer(), [this](BaseUnit& unit) { Afflict::Stun(unit, m_stunTime); });
    ReturnToPool();
}
