#include "fire_master_mage.h"

#include "base/sound/sound_manager.h"
#include "battle/effects/effect_spawner.h"
#include "battle/missiles/big_fire_ball.h"
#include "battle/missiles/bullet_spawner.h"
#include "battle/missiles/fire_ball.h"
#include "battle/statuses/silence_effect.h"
#include "fire_master_temple.h"
#include "mage_skills.h"

REGISTER_COMPONENT(FireMasterMage)

void FireMasterMage::OnCreate() {
    Mage::OnCreate();
    m_temple = GetNode().GetInParents<FireMasterTemple>();
}

void FireMasterMage::BeginSkill(BaseUnit& enemy, const std::string& trigger) {
    target = &enemy;
    m_lastTargetPosition = enemy.Position();
    SetFacingRight(enemy.Position().x > Position().x);
    if (myAnim) myAnim->SetTrigger(trigger);
}

void FireMasterMage::Shoot(float damage, bool isMarked) {
    const Vec3 from = FirePoint();
    if (auto* fire = BulletSpawner::GetBullet<FireBall>(ball, from))
        fire->Init(damage, Vec2(target->Position() - from).Length() / fireBallSpeed, this, target, isMarked);
}

void FireMasterMage::ThrowBigFireBall() {
    const UnitSkill& learnt = m_temple->mySkills[FireMasterTemple::kBigFireBall];
    const auto* skill = learnt.FindUnlocked<BigFireBallSkill>();
    if (!skill) return;
    constexpr float kFlight = 1;
    const size_t level = size_t(learnt.level);
    SoundManager::PlaySound(castFireballSound);
    if (auto* pot = BulletSpawner::GetBullet<BigFireBall>(bigFireBall, FirePoint()))
        pot->Init(skill->initDamage[level], skill->damageRadius[level], skill->duration[level],
                  skill->slowAmount[level], skill->burnDamage[level], kFlight, this,
                  target ? target->GetFuturePosition(kFlight) : m_lastTargetPosition);
}

void FireMasterMage::Silence() {
    const UnitSkill& learnt = m_temple->mySkills[FireMasterTemple::kSilence];
    const auto* skill = learnt.FindUnlocked<SilentSkill>();
    if (!skill || !target || target->isDead) return;
    const size_t level = size_t(learnt.level);
    SoundManager::PlaySound(silenceSound);
    Effect::Show(magicCircle, target->Position());
    auto* hush = EffectSpawner::GetEffect<SilenceEffect>(silenceEffect);
    hush->SetSilenceData(skill->armorReducedPercent[level], skill->resistanceReducedPercent[level],
                         skill->duration[level], target);
    hush->Init();
}

void FireMasterMage::EndAttackCooldown() { m_temple->isReadyToAttack = true; }
