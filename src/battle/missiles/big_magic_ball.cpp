#include "big_magic_ball.h"

#include "base/sound/sound_manager.h"
#include "battle/missiles/areas/damage_circle.h"
#include "bullet_spawner.h"
#include "ids/bullet_id.h"

REGISTER_COMPONENT(BigMagicBall)

void BigMagicBall::Init(float timeFly, const Vec3& end, float amount, float region, DamageType type, BaseUnit* by) {
    damage = amount;
    damageType = type;
    shooter = by;
    m_radius = region;
    Throw(end, timeFly);
    ShowPicture();
}

void BigMagicBall::OnLand() {
    const Vec3 place = GetNode().Position();
    ShowHit(place, m_radius);
    SoundManager::PlayMageImpact();
    if (auto* blast = BulletSpawner::GetBullet<DamageCircle>(BulletId::DAMAGE_CIRCLE))
        blast->Init(m_radius, {.damage = damage, .type = damageType, .position = place, .shooter = shooter});
    ReturnToPool();
}
