#include "temple_druid.h"

#include "base/sound/sound_manager.h"
#include "battle/missiles/bullet_spawner.h"
#include "battle/missiles/light_ball.h"
#include "battle/units/unit_size_constants.h"
#include "druid_temple.h"
#include "mage_skills.h"
#include "space_hole.h"

REGISTER_COMPONENT(TempleDruid)

void TempleDruid::OnCreate() {
    Mage::OnCreate();
    m_temple = GetNode().GetInParents<DruidTemple>();
}

void TempleDruid::Shoot(float damage, bool isMarked) {
    for (const int side : {-1, 1})
        if (auto* light = BulletSpawner::GetBullet<LightBall>(ball, FirePoint()))
            light->Init(side > 0 ? damage : 0, side, this, target, isMarked);
}

// ---- The gate

constexpr float kGateOpensAfter = 0.6666667f;  // as the clip "timegate" calls

bool TempleDruid::TryTimeGate() {
    LearntSkill& learnt = m_temple->mySkills[kGate];
    const auto* skill = learnt.Learnt<SpaceHoleSkill>();
    if (!skill || !learnt.isReady || !AimNearGate()) return false;
    learnt.isReady = false;
    Invoke<&TempleDruid::SpaceHoleReady>(skill->cooldown[learnt.level]);
    m_temple->StartAttackInterval();
    if (myAnim) myAnim->SetTrigger("timegate");
    return true;
}

// The temple aims at the last one looked at.
bool TempleDruid::AimNearGate() {
    for (BaseUnit* enemy : m_temple->myRange->list) {
        if (!enemy || enemy->isDead) continue;
        m_temple->target = enemy;
        if (!enemy->IsType(UnitType::FLY) && IsNearGate(*enemy)) return true;
    }
    return false;
}

bool TempleDruid::IsNearGate(const BaseUnit& unit) const {
    constexpr float SPACE_HOLE_RADIUS = 0.48f;
    const Vec2 way = unit.GetFuturePosition(kGateOpensAfter) - m_temple->spaceHoleRallyModule.rallyPoint;
    return way.Length() <= UnitSizeConstants::GetUnitSpaceSize(unit.mySize) + SPACE_HOLE_RADIUS;
}

void TempleDruid::SetSpaceHole() {
    const LearntSkill& learnt = m_temple->mySkills[kGate];
    const auto* skill = learnt.Learnt<SpaceHoleSkill>();
    if (!skill) return;
    SoundManager::PlayMageCast();
    if (auto* hole = BulletSpawner::GetBullet<SpaceHole>(spaceHole, m_temple->spaceHoleRallyModule.rallyPoint))
        hole->Init(skill->duration[learnt.level]);
}

void TempleDruid::SpaceHoleReady() { m_temple->mySkills[kGate].isReady = true; }

// ---- The dragon

bool TempleDruid::HasLivingDragon() const { return myDragon && myDragon->IsActive() && !myDragon->isDead; }

void TempleDruid::OnDragonLevelUp() {
    const LearntSkill& learnt = m_temple->mySkills[kDragon];
    const auto* skill = learnt.Learnt<SummonDragonSkill>();
    if (!skill) return;
    if (HasLivingDragon()) myDragon->OnUpgrade(*skill, learnt.level);
    else StartSummonDragon();
}

// Called for a fallen dragon and for a bought level, which may both come at once.
void TempleDruid::StartSummonDragon() {
    LearntSkill& learnt = m_temple->mySkills[kDragon];
    if (!learnt.IsLearnt() || HasLivingDragon()) return;
    // Another gesture would cut this one off, and the gate would stay shut.
    if (myAnim && myAnim->IsPlaying("timegate")) return Invoke<&TempleDruid::StartSummonDragon>(kGateOpensAfter);
    constexpr float kRaisesStaff = 0.1f;
    m_temple->StartAttackInterval();
    if (myAnim) myAnim->SetTrigger("summon");
    learnt.isReady = false;
    Invoke<&TempleDruid::ReadyToSummon>(learnt.skill->cooldown[learnt.level]);
    Invoke<&TempleDruid::SummonDragon>(kRaisesStaff);
}

void TempleDruid::SummonDragon() {
    const LearntSkill& learnt = m_temple->mySkills[kDragon];
    const auto* skill = learnt.Learnt<SummonDragonSkill>();
    if (!skill || !myDragonSample) return;
    SoundManager::PlayMageCast();
    if (!myDragon) {
        myDragon = &Instantiate(*myDragonSample, m_temple->GetNode().Parent());
        myDragon->onGetKilled.Add<&TempleDruid::HandleOnDragonGetKilled>(this);
    }
    if (m_temple->myAnim) m_temple->myAnim->Hide("egg");
    myDragon->GetNode().SetPosition(FirePoint());
    myDragon->GetNode().SetActive(true);
    myDragon->Hatch(*skill, learnt.level, m_temple->druidRallyModule.rallyPoint);
}

void TempleDruid::ReadyToSummon() {
    m_temple->mySkills[kDragon].isReady = true;
    StartSummonDragon();
}

void TempleDruid::HandleOnDragonGetKilled(const Hit&) {
    constexpr float kMourns = 1;
    if (m_temple->myAnim) m_temple->myAnim->Show("egg");  // the next one
    if (m_temple->mySkills[kDragon].isReady) Invoke<&TempleDruid::StartSummonDragon>(kMourns);
}
