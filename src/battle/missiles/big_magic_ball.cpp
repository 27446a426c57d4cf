#include "big_magic_ball.h"

#include "battle/missiles/areas/damage_circle.h"
#include "bullet_spawner.h"
#include "ids/bullet_id.h"

REGISTER_COMPONENT(BigMagicBall)

void BigMagicBall::Init(float newDamage, DamageType type, float radius, float flightTime, BaseUnit* attacker,
                        const Vec3& destination) {
    damage = newDamage;
    damageType = type;
    shooter = attacker;
    m_radius = radius;
    Throw(destination, flightTime);
    ShowPicture();
}

void BigMagicBall::OnLand() {
    const Vec3 place = GetNode().Position();
    ShowHit(place, m_radius);
    if (auto* blast = BulletSpawner::GetBullet<DamageCircle>(BulletId::DAMAGE_CIRCLE))
        blast->Init(m_radius, {.damage = damage, .type = damageType, .position = place, .shooter = shooter});
    ReturnToPool();
}
