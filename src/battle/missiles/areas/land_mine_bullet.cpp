#include "land_mine_bullet.h"

#include "base/sound/sound_manager.h"
#include "battle/missiles/bullet_spawner.h"
#include "damage_circle.h"
#include "ids/bullet_id.h"
#include "part_of_health_circle.h"
#include "stun_circle.h"

REGISTER_COMPONENT(LandMineBullet)

void LandMineBullet::SetData(const Vec3& position, float region, float range, float amount, DamageType type,
                             float stunTime, float takePercentHp, float percentDead) {
    constexpr float kArming = 2;
    damage = amount;
    damageType = type;
    m_region = region;
    m_stunTime = stunTime;
    m_takePercentHp = takePercentHp;
    m_percentDead = percentDead;
    GetNode().SetPosition(position);
    Get<Collider>()->SetRadius(range);
    SetLayer(LayerConstants::DEFAULT);
    ShowPicture();
    Picture()->Fill(region);
    SoundManager::PlaySound("battle/mine_laid");
    Invoke<&LandMineBullet::Arm>(kArming);
}

void LandMineBullet::Arm() { SetLayer(LayerConstants::ENEMY_ONLY); }

void LandMineBullet::OnTouch(BaseUnit& unit) {
    constexpr float kSpring = 0.2f;
    if (unit.IsType(UnitType::FLY)) return;
    SetLayer(LayerConstants::DEFAULT);
    LeavePicture();
    SoundManager::PlaySound("battle/mine");
    Invoke<&LandMineBullet::Explode>(kSpring);
}

void LandMineBullet::Explode() {
    const Vec3 place = GetNode().Position();
    ShowHit(place, m_region);
    if (auto* blast = BulletSpawner::GetBullet<DamageCircle>(BulletId::DAMAGE_CIRCLE))
        blast->Init(m_region, {.damage = damage, .type = damageType, .place = place});
    if (auto* circle = m_takePercentHp > 0 || m_percentDead > 0
                           ? BulletSpawner::GetBullet<PartOfHealthCircle>(BulletId::HEALTH_TAKER)
                           : nullptr)
        circle->Init(place, m_region, m_takePercentHp, Bind<&LandMineBullet::HandleOnTakeDamage>(this));
    if (auto* stun = BulletSpawner::GetBullet<StunCircle>(BulletId::STUN_CIRCLE))
        stun->Init(m_region, m_stunTime, place, 0.1f);
    PushBulletToPool();
}

void LandMineBullet::HandleOnTakeDamage(BaseUnit* unit) {
    if (!unit->isDead && unit->health < m_percentDead * unit->maxHealth && !unit->IsType(UnitType::BOSS))
        Hurt(*unit, {BaseUnit::kKnockOut, DamageType::KO, attackType});
}
