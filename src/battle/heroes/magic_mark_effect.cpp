#include "magic_mark_effect.h"

#include "base/sound/sound_manager.h"
#include "battle/missiles/areas/damage_circle.h"
#include "battle/missiles/bullet_spawner.h"
#include "ids/bullet_id.h"

REGISTER_COMPONENT(MagicMarkEffect)

void MagicMarkEffect::SetMagicMarkData(BaseUnit* unit, float damage, DamageType type, float radius, float time,
                                       BaseUnit* shooter) {
    SetData(unit, time);
    m_damage = damage;
    m_radius = radius;
    m_type = type;
    m_shooter = shooter;
}

void MagicMarkEffect::HandleOnGetKilled() {
    const Vec3 place = target->Position();
    if (auto* blast = BulletSpawner::GetBullet<DamageCircle>(BulletId::DAMAGE_CIRCLE))
        blast->Init(m_radius,
                    {.damage = m_damage, .type = m_type, .position = place, .shooter = m_shooter, .duration = 0.18f});
    if (explosion > 0) Effect::Show(explosion, place).FillCircle(m_radius);
    SoundManager::PlaySound(explodeSound);
    StatusEffect::HandleOnGetKilled();
}
