#include "stun_circle.h"

#include "battle/statuses/afflict.h"

REGISTER_COMPONENT(StunCircle)

void StunCircle::Init(float region, float time, const Vec3& position, float timeDelay) {
    m_region = region;
    m_time = time;
    GetNode().SetPosition(position);
    Invoke<&StunCircle::StunAll>(timeDelay);
}

void StunCircle::StunAll() {
    ForAllAround(m_region, GetNode().Layer(), [this](BaseUnit& unit) { Afflict::Stun(unit, m_time); });
    PushBulletToPool();
}
