#include "magnetic_golem_tower.h"

#include "battle/camera_controller.h"
#include "battle/effects/effect_spawner.h"
#include "battle/enemies/base_enemy.h"
#include "battle/missiles/areas/rock_spike.h"
#include "battle/missiles/areas/shock_wave.h"
#include "battle/missiles/bullet_spawner.h"
#include "battle/statuses/afflict.h"
#include "battle/statuses/weaken_effect.h"
#include "golem_skills.h"

REGISTER_COMPONENT(MagneticGolemTower)

void MagneticGolemTower::UpdateManually() {
    CastingGolemTower::UpdateManually();
    if (!target || target->isDead || !IsBetweenThrows() || !Castable<GroundSmashSkill>(1)) return;
    m_isNormalAttack = false;
    Cast(1);
}

// On the outer lanes the spike rises on the side of the middle one, where it reaches more of them.
static Vec3 TowardsMiddle(const BaseUnit& unit) {
    constexpr float kAside = 0.48f;
    const BaseEnemy* enemy = unit.As<BaseEnemy>();
    if (!enemy || !enemy->path || enemy->path->myLane == LANE::MID) return {};
    const Vec2 way = enemy->Direction();
    const float length = way.Length();
    if (length < 1e-5f) return {};
    const float side = (enemy->path->myLane == LANE::LEFT ? kAside : -kAside) / length;
    return {way.y * side, -way.x * side, -way.x * side / 10};
}

void MagneticGolemTower::Attack() {
    m_isNormalAttack = true;
    if (!m_aim) return;
    attackSound.Play();
    if (auto* spike = BulletSpawner::GetBullet<RockSpike>(mySpike, m_aim->Position() + TowardsMiddle(*m_aim)))
        spike->Init(std::max(GetRangedDamageRandom(), 0.f), this, m_aim);
    SpurOn();
}

void MagneticGolemTower::GroundSlam() {
    const auto* smash = mySkills[1].Learnt<GroundSmashSkill>();
    if (!smash) return;
    slamSound.Play();
    if (auto* wave = BulletSpawner::GetBullet<ShockWave>(myShockWave, FirePoint()))
        wave->Init(smash->damage[size_t(mySkills[1].level)], std::max<float>(attackRange, maxAttackRange), this);
    if (CameraController* camera = CameraController::Instance) camera->Shake(0.3f, {0, 0.4f});
}

void MagneticGolemTower::LeaveHand() { Effect::Show(myBigHand, FirePoint()); }

void MagneticGolemTower::HandleOnDealDamage(const Hit& hit) {
    CastingGolemTower::HandleOnDealDamage(hit);
    if (!hit.victim || hit.victim->isDead) return;
    if (m_isNormalAttack) {
        if (const auto* slow = mySkills[0].Learnt<SlowPassiveSkill>()) {
            const auto level = size_t(mySkills[0].level);
            Afflict::Slow(*hit.victim, slow->slowAmount[level], slow->slowTime[level]);
        }
    } else if (const auto* smash = mySkills[1].Learnt<GroundSmashSkill>()) {
        const auto level = size_t(mySkills[1].level);
        auto* weaker = EffectSpawner::GetEffect<WeakenEffect>(myWeakenEffect);
        weaker->SetWeakenData(hit.victim, smash->weakenAmount[level], smash->weakenTime[level]);
        weaker->Init();
    }
}
