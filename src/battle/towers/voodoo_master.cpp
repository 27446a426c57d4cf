#include "voodoo_master.h"

#include "base/sound/sound_manager.h"
#include "battle/missiles/bullet_spawner.h"
#include "battle/missiles/light_ball.h"
#include "battle/units/unit_size_constants.h"
#include "druid_temple.h"
#include "ids/effect_id.h"
#include "mage_skills.h"
#include "space_hole.h"

REGISTER_COMPONENT(VoodooMaster)

void VoodooMaster::OnCreate() {
    Mage::OnCreate();
    m_temple = GetNode().GetInParents<DruidTemple>();
}

void VoodooMaster::Attack() {
    if (!target) return;
    const bool isMarked = target->HasEffect(EffectId::MAGE_STACK_MARK_EFFECT);
    const float damage = std::max(GetRangedDamageRandom(), 0.f);
    for (const int side : {-1, 1})
        if (auto* light = BulletSpawner::GetBullet<LightBall>(ball, FirePoint()))
            light->Init(side > 0 ? damage : 0, side, this, target, isMarked);
}

// ---- The gate

constexpr float kGateOpensAfter = 0.6666667f;  // as the clip "timegate" calls

bool VoodooMaster::TryTimeGate() {
    LearntSkill& learnt = m_temple->mySkills[kGate];
    const auto* skill = learnt.Learnt<SpaceHoleSkill>();
    if (!skill || !learnt.isReady || !IsHasEnemyTriggerSpaceHoleRallyPoint()) return false;
    learnt.isReady = false;
    Invoke<&VoodooMaster::SpaceHoleReady>(skill->cooldown[learnt.level]);
    m_temple->StartAttackInterval();
    if (myAnim) myAnim->SetTrigger("timegate");
    return true;
}

// The temple aims at the last one looked at.
bool VoodooMaster::IsHasEnemyTriggerSpaceHoleRallyPoint() {
    for (BaseUnit* enemy : m_temple->myRange->list) {
        if (!enemy || enemy->isDead) continue;
        m_temple->target = enemy;
        if (!enemy->IsType(UnitType::FLY) && IsUnitInSideSpaceHoleFlag(*enemy)) return true;
    }
    return false;
}

bool VoodooMaster::IsUnitInSideSpaceHoleFlag(const BaseUnit& unit) const {
    constexpr float SPACE_HOLE_RADIUS = 0.48f;
    const Vec2 way = unit.GetFuturePosition(kGateOpensAfter) - m_temple->spaceHoleRallyModule.rallyPoint;
    return way.Length() <= UnitSizeConstants::GetUnitSpaceSize(unit.mySize) + SPACE_HOLE_RADIUS;
}

void VoodooMaster::SetSpaceHole() {
    const LearntSkill& learnt = m_temple->mySkills[kGate];
    const auto* skill = learnt.Learnt<SpaceHoleSkill>();
    if (!skill) return;
    SoundManager::PlayMageCast();
    if (auto* hole = BulletSpawner::GetBullet<SpaceHole>(spaceHole, m_temple->spaceHoleRallyModule.rallyPoint))
        hole->Init(skill->duration[learnt.level]);
}

void VoodooMaster::SpaceHoleReady() { m_temple->mySkills[kGate].isReady = true; }

// ---- The dragon

bool VoodooMaster::HasLivingDragon() const { return myDragon && myDragon->IsActive() && !myDragon->isDead; }

void VoodooMaster::OnDragonLevelUp() {
    const LearntSkill& learnt = m_temple->mySkills[kDragon];
    const auto* skill = learnt.Learnt<SummonDragonSkill>();
    if (!skill) return;
    if (HasLivingDragon()) myDragon->OnUpgrade(*skill, learnt.level);
    else StartSummonDragon();
}

// Called for a fallen dragon and for a bought level, which may both come at once.
void VoodooMaster::StartSummonDragon() {
    LearntSkill& learnt = m_temple->mySkills[kDragon];
    if (!learnt.CheckUnlocked() || HasLivingDragon()) return;
    constexpr float kRaisesStaff = 0.1f;
    m_temple->StartAttackInterval();
    if (myAnim) myAnim->SetTrigger("summon");
    learnt.isReady = false;
    Invoke<&VoodooMaster::ReadyToSummon>(learnt.skill->cooldown[learnt.level]);
    Invoke<&VoodooMaster::SummonDragon>(kRaisesStaff);
}

void VoodooMaster::SummonDragon() {
    const LearntSkill& learnt = m_temple->mySkills[kDragon];
    const auto* skill = learnt.Learnt<SummonDragonSkill>();
    if (!skill || !myDragonSample) return;
    SoundManager::PlayMageCast();
    if (!myDragon) {
        myDragon = &Instantiate(*myDragonSample, m_temple->GetNode().Parent());
        myDragon->onGetKilled.Add<&VoodooMaster::HandleOnDragonGetKilled>(this);
    }
    myDragon->GetNode().SetPosition(FirePoint());
    myDragon->GetNode().SetActive(true);
    myDragon->Hatch(*skill, learnt.level, m_temple->druidRallyModule.rallyPoint);
}

void VoodooMaster::ReadyToSummon() {
    m_temple->mySkills[kDragon].isReady = true;
    StartSummonDragon();
}

void VoodooMaster::HandleOnDragonGetKilled(const Hit&) {
    constexpr float kMourns = 1;
    if (m_temple->mySkills[kDragon].isReady) Invoke<&VoodooMaster::StartSummonDragon>(kMourns);
}
