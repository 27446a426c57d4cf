#include "land_mine_bullet.h"

#include "base/layer_constants.h"
#include "battle/missiles/bullet_spawner.h"
#include "health_percent_circle.h"
#include "ids/bullet_id.h"
#include "stun_circle.h"

REGISTER_COMPONENT(LandMineBullet)

void LandMineBullet::SetData(const Vec3& position, float blastRadius, float triggerRadius, float newDamage,
                             DamageType type, float stunTime, float healthDamageFraction, float killThreshold) {
    constexpr float kArmingTime = 2;
    damage = newDamage;
    damageType = type;
    m_radius = blastRadius;
    m_stunTime = stunTime;
    m_healthDamageFraction = healthDamageFraction;
    m_killThreshold = killThreshold;
    GetNode().SetPosition(position);
    Get<Collider>()->SetRadius(triggerRadius);
    SetLayer(LayerConstants::DEFAULT);
    ShowPicture();
    Picture()->FillCircle(blastRadius);
    laySound.Play();
    Invoke<&LandMineBullet::Arm>(kArmingTime);
}

void LandMineBullet::Arm() { SetLayer(LayerConstants::ENEMY_ONLY); }

void LandMineBullet::OnTouch(BaseUnit& unit) {
    constexpr float kFuseTime = 0.2f;
    if (unit.IsType(UnitType::FLY)) return;
    SetLayer(LayerConstants::DEFAULT);
    DetachPicture();
    blastSound.Play();
    Invoke<&LandMineBullet::Explode>(kFuseTime);
}

void LandMineBullet::Explode() {
    const Vec3 place = GetNode().Position();
    ShowHit(place, m_radius);
    StunCircle::Explode(place, m_radius, damage, damageType, m_stunTime);
    constexpr float kBlastTime = 0.1f;
    Invoke<&LandMineBullet::HitSurvivors>(kBlastTime);
}

// Comes after the blast, since it depends on the health that is left.
void LandMineBullet::HitSurvivors() {
    if (m_healthDamageFraction > 0 || m_killThreshold > 0)
        if (auto* circle = BulletSpawner::GetBullet<HealthPercentCircle>(BulletId::HEALTH_TAKER))
            circle->Init(GetNode().Position(), m_radius, m_healthDamageFraction,
                         Bind<&LandMineBullet::KillIfWeak>(this));
    ReturnToPool();
}

void LandMineBullet::KillIfWeak(BaseUnit* unit) {
    if (!unit->isDead && unit->health < m_killThreshold * unit->maxHealth && !unit->IsType(UnitType::BOSS))
        Hurt(*unit, {BaseUnit::kKnockOutDamage, DamageType::KO, attackType});
}
