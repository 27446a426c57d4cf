#include "fire_master_mage.h"

#include "base/sound/sound_manager.h"
#include "battle/effects/effect_spawner.h"
#include "battle/missiles/big_fire_ball.h"
#include "battle/missiles/bullet_spawner.h"
#include "battle/missiles/fire_ball.h"
#include "battle/statuses/silent_effect.h"
#include "fire_master_temple.h"
#include "mage_skills.h"

REGISTER_COMPONENT(FireMasterMage)

void FireMasterMage::OnCreate() {
    Mage::OnCreate();
    m_temple = GetNode().GetInParents<FireMasterTemple>();
}

void FireMasterMage::BeginSkill(BaseUnit& enemy, const std::string& trigger) {
    target = &enemy;
    m_lastPlace = enemy.Position();
    SetFlip(enemy.Position().x > Position().x);
    if (myAnim) myAnim->SetTrigger(trigger);
}

void FireMasterMage::Shoot(float damage, bool isMarked) {
    const Vec3 from = FirePoint();
    if (auto* fire = BulletSpawner::GetBullet<FireBall>(ball, from))
        fire->Init(damage, Vec2(target->Position() - from).Length() / speed, this, target, isMarked);
}

void FireMasterMage::ThrowBigFireBall() {
    const LearntSkill& learnt = m_temple->mySkills[FireMasterTemple::kBigFireBall];
    const auto* skill = learnt.Learnt<BigFireBallSkill>();
    if (!skill) return;
    constexpr float kFlight = 1;
    const size_t level = size_t(learnt.level);
    SoundManager::PlaySound(castFireballSound);
    if (auto* pot = BulletSpawner::GetBullet<BigFireBall>(bigFireBall, FirePoint()))
        pot->Init(skill->initDamage[level], skill->damageRadius[level], skill->duration[level],
                  skill->slowAmount[level], skill->burnDamage[level], kFlight, this,
                  target ? target->GetFuturePosition(kFlight) : m_lastPlace);
}

void FireMasterMage::Silent() {
    const LearntSkill& learnt = m_temple->mySkills[FireMasterTemple::kSilent];
    const auto* skill = learnt.Learnt<SilentSkill>();
    if (!skill || !target || target->isDead) return;
    const size_t level = size_t(learnt.level);
    SoundManager::PlaySound(silentSound);
    Effect::Show(magicCircle, target->Position());
    auto* hush = EffectSpawner::GetEffect<SilentEffect>(silentEffect);
    hush->SetSilentData(skill->armorReducedPercent[level], skill->resistanceReducedPercent[level],
                        skill->duration[level], target);
    hush->Init();
}

void FireMasterMage::ReadyToAttack() { m_temple->readyToAttack = true; }
