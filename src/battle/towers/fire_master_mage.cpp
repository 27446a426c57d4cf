#include "fire_master_mage.h"

#include "base/sound/sound_manager.h"
#include "battle/effects/effect_spawner.h"
#include "battle/missiles/big_fire_ball.h"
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
    AimAt(enemy);
    m_lastTargetPosition = enemy.Position();
    if (myAnim) myAnim->SetTrigger(trigger);
}

void FireMasterMage::Shoot(float damage, bool isMarked) {
    constexpr float kMaxFlightTime = 1.2f;  // seconds, for an enemy that has just been sent back to its gate
    const float distance = Vec2(target->Position() - FirePoint()).Length();
    const float flightTime = std::min(distance / fireBallSpeed, kMaxFlightTime);
    if (auto* fireBall = SpawnMissile<FireBall>(ball)) fireBall->Init(damage, flightTime, this, target, isMarked);
}

void FireMasterMage::ThrowBigFireBall() {
    const UnitSkill& unitSkill = m_temple->mySkills[FireMasterTemple::kBigFireBall];
    const auto* skill = unitSkill.FindUnlocked<BigFireBallSkill>();
    if (!skill) return;
    constexpr float kFlightTime = 1;
    const size_t level = size_t(unitSkill.level);
    SoundManager::PlaySound(castFireballSound);
    if (auto* fireBall = SpawnMissile<BigFireBall>(bigFireBall))
        fireBall->Init(skill->damage[level], skill->radius[level], skill->duration[level], skill->slowPercent[level],
                       skill->burnPercent[level], kFlightTime, this,
                       target ? target->GetFuturePosition(kFlightTime) : m_lastTargetPosition);
}

void FireMasterMage::Silence() {
    const UnitSkill& unitSkill = m_temple->mySkills[FireMasterTemple::kSilence];
    const auto* skill = unitSkill.FindUnlocked<SilentSkill>();
    if (!skill) return;
    if (!target || target->isDead) return m_temple->EndCooldown(FireMasterTemple::kSilence);
    const size_t level = size_t(unitSkill.level);
    SoundManager::PlaySound(silenceSound);
    Effect::Show(magicCircle, target->Position());
    auto* silence = EffectSpawner::GetEffect<SilenceEffect>(silenceEffect);
    silence->SetSilenceData(target, skill->armorReducedPercent[level], skill->resistanceReducedPercent[level],
                            skill->duration[level]);
    silence->Init();
}

void FireMasterMage::EndAttackCooldown() { m_temple->isReadyToAttack = true; }
