#include "magic_mark_effect.h"

#include "base/sound/sound_manager.h"
#include "battle/missiles/areas/damage_circle.h"
#include "battle/missiles/bullet_spawner.h"
#include "ids/bullet_id.h"

REGISTER_COMPONENT(MagicMarkEffect)

void MagicMarkEffect::SetMagicMarkData(float damage, float region, float time, DamageType type, AttackType kind,
                                       BaseUnit* shooter, BaseUnit* enemy) {
    SetData(time, enemy);
    m_damage = damage;
    m_region = region;
    m_type = type;
    m_attackType = kind;
    m_shooter = shooter;
}

void MagicMarkEffect::HandleOnGetKilled(float damage, DamageType type, AttackType kind, BaseUnit* attacker) {
    const Vec3 place = target->Position();
    if (auto* blast = BulletSpawner::GetBullet<DamageCircle>(BulletId::DAMAGE_CIRCLE))
        blast->Init(m_region,
                    {.damage = m_damage, .type = m_type, .kind = m_attackType, .place = place, .shooter = m_shooter});
    if (explosion > 0) Effect::Show(explosion, target->EffectPoint(), m_region);
    SoundManager::PlaySound(explodeSound);
    DynamicEffect::HandleOnGetKilled(damage, type, kind, attacker);
}
