#include "magnetic_golem_tower.h"

#include "battle/camera_controller.h"
#include "battle/effects/effect_spawner.h"
#include "battle/enemies/base_enemy.h"
#include "battle/enemies/lane_geometry.h"
#include "battle/missiles/areas/rock_spike.h"
#include "battle/missiles/areas/shock_wave.h"
#include "battle/missiles/bullet_spawner.h"
#include "battle/statuses/afflict.h"
#include "battle/statuses/weaken_effect.h"
#include "golem_skills.h"

REGISTER_COMPONENT(MagneticGolemTower)

void MagneticGolemTower::UpdateManually() {
    CastingGolemTower::UpdateManually();
    if (!target || target->isDead || !IsBetweenThrows() || !FindReadySkill<GroundSmashSkill>(1)) return;
    m_isNormalAttack = false;
    Cast(1);
}

void MagneticGolemTower::Attack() {
    m_isNormalAttack = true;
    if (!m_attackTarget) return;
    attackSound.Play();
    constexpr float kDistance = 0.48f;
    const BaseEnemy* enemy = m_attackTarget->As<BaseEnemy>();
    const Vec3 offset = enemy ? LaneGeometry::OffsetToMiddle(*enemy, kDistance) : Vec3();
    if (auto* spike = BulletSpawner::GetBullet<RockSpike>(mySpike, m_attackTarget->Position() + offset))
        spike->Init(RollRangedDamage(), this, m_attackTarget);
    BoostAttackSpeed();
}

void MagneticGolemTower::GroundSlam() {
    const auto* smash = mySkills[1].FindUnlocked<GroundSmashSkill>();
    if (!smash) return;
    slamSound.Play();
    if (auto* wave = BulletSpawner::GetBullet<ShockWave>(myShockWave, FirePoint()))
        wave->Init(smash->damage[size_t(mySkills[1].level)], std::max<float>(attackRange, maxAttackRange), this);
    if (CameraController* camera = CameraController::Instance) camera->Shake(0.3f, {0, 0.4f});
}

void MagneticGolemTower::ShowSlamEffect() { Effect::Show(slamEffect, FirePoint()); }

void MagneticGolemTower::HandleOnDealDamage(const Hit& hit) {
    CastingGolemTower::HandleOnDealDamage(hit);
    if (!hit.victim || hit.victim->isDead) return;
    if (m_isNormalAttack) {
        if (const auto* slow = mySkills[0].FindUnlocked<SlowPassiveSkill>()) {
            const auto level = size_t(mySkills[0].level);
            Afflict::Slow(*hit.victim, slow->slowPercent[level], slow->slowTime[level]);
        }
    } else if (const auto* smash = mySkills[1].FindUnlocked<GroundSmashSkill>()) {
        const auto level = size_t(mySkills[1].level);
        auto* weakness = EffectSpawner::GetEffect<WeakenEffect>(myWeakenEffect);
        weakness->SetWeakenData(hit.victim, smash->weakenFraction[level], smash->weakenTime[level]);
        weakness->Init();
    }
}
