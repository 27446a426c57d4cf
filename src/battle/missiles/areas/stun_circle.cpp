#include "stun_circle.h"

#include "battle/missiles/bullet_spawner.h"
#include "battle/statuses/afflict.h"
#include "damage_circle.h"
#include "ids/bullet_id.h"

REGISTER_COMPONENT(StunCircle)

void StunCircle::Init(float radius, float stunTime, const Vec3& position, float delay) {
    m_radius = radius;
    m_stunTime = stunTime;
    GetNode().SetPosition(position);
    Invoke<&StunCircle::StunAll>(delay);
}

void StunCircle::Explode(const Vec3& place, float radius, float damage, DamageType type, float stunTime) {
    constexpr float kStunDelay = 0.1f;
    if (auto* blast = BulletSpawner::GetBullet<DamageCircle>(BulletId::DAMAGE_CIRCLE))
        blast->Init(radius, {.damage = damage, .type = type, .position = place});
    if (auto* stun = stunTime > 0 ? BulletSpawner::GetBullet<StunCircle>(BulletId::STUN_CIRCLE) : nullptr)
        stun->Init(radius, stunTime, place, kStunDelay);
}

void StunCircle::StunAll() {
    ForEachUnitAround(m_radius, GetNode().Layer(), [this](BaseUnit& unit) { Afflict::Stun(unit, m_stunTime); });
    ReturnToPool();
}
