#include "temple_druid.h"

#include "battle/missiles/bullet_spawner.h"
#include "battle/missiles/light_ball.h"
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
        if (auto* light = SpawnMissile<LightBall>(ball))
            light->Init(side > 0 ? damage : 0, side, this, target, isMarked);
}

// ---- The space hole

constexpr float kSpaceHoleDelay = 0.6666667f;  // seconds until the clip "timegate" calls OpenSpaceHole

bool TempleDruid::TryCastSpaceHole() {
    UnitSkill& unitSkill = m_temple->mySkills[kSpaceHoleSkill];
    const auto* skill = unitSkill.FindUnlocked<SpaceHoleSkill>();
    if (!skill || !unitSkill.isReady || !IsEnemyNearSpaceHole()) return false;
    unitSkill.isReady = false;
    Invoke<&TempleDruid::EndSpaceHoleCooldown>(skill->cooldown[unitSkill.level]);
    m_temple->StartAttackInterval();
    if (myAnim) myAnim->SetTrigger("timegate");
    return true;
}

// Whether the space hole would teleport an enemy.
bool TempleDruid::IsEnemyNearSpaceHole() const {
    constexpr float kReach = 0.98f;  // the radius of the hole and of a unit
    const Vec2 hole = m_temple->spaceHoleRallyModule.rallyPoint;
    return std::ranges::any_of(m_temple->myRange->units, [&](const BaseUnit* enemy) {
        return enemy && !enemy->isDead && SpaceHole::CanTeleport(*enemy) &&
               (Vec2(enemy->GetFuturePosition(kSpaceHoleDelay)) - hole).Length() <= kReach;
    });
}

void TempleDruid::OpenSpaceHole() {
    const UnitSkill& unitSkill = m_temple->mySkills[kSpaceHoleSkill];
    const auto* skill = unitSkill.FindUnlocked<SpaceHoleSkill>();
    if (!skill) return;
    spaceHoleSound.Play();
    if (auto* hole = BulletSpawner::GetBullet<SpaceHole>(spaceHole, m_temple->spaceHoleRallyModule.rallyPoint))
        hole->Init(skill->duration[unitSkill.level]);
}

void TempleDruid::EndSpaceHoleCooldown() { m_temple->mySkills[kSpaceHoleSkill].isReady = true; }

// ---- The dragon

bool TempleDruid::HasLivingDragon() const { return myDragon && myDragon->IsActive() && !myDragon->isDead; }

void TempleDruid::OnDragonLevelUp() {
    const UnitSkill& unitSkill = m_temple->mySkills[kDragonSkill];
    const auto* skill = unitSkill.FindUnlocked<SummonDragonSkill>();
    if (!skill) return;
    if (HasLivingDragon()) myDragon->OnUpgrade(*skill, unitSkill.level);
    else StartSummonDragon();
}

// Called after the dragon's death, after the cooldown and when the player buys a level. These may coincide.
void TempleDruid::StartSummonDragon() {
    UnitSkill& unitSkill = m_temple->mySkills[kDragonSkill];
    if (!unitSkill.IsUnlocked() || HasLivingDragon()) return;
    // Starting another clip would cut off "timegate" before it opens the space hole.
    if (myAnim && myAnim->IsPlaying("timegate")) return Invoke<&TempleDruid::StartSummonDragon>(kSpaceHoleDelay);
    constexpr float kCastTime = 0.1f;
    m_temple->StartAttackInterval();
    if (myAnim) myAnim->SetTrigger("summon");
    unitSkill.isReady = false;
    Invoke<&TempleDruid::EndSummonCooldown>(unitSkill.skill->cooldown[unitSkill.level]);
    Invoke<&TempleDruid::SummonDragon>(kCastTime);
}

void TempleDruid::SummonDragon() {
    const UnitSkill& unitSkill = m_temple->mySkills[kDragonSkill];
    const auto* skill = unitSkill.FindUnlocked<SummonDragonSkill>();
    if (!skill || !dragonTemplate) return;
    summonSound.Play();
    if (!myDragon) {
        myDragon = &Instantiate(*dragonTemplate, m_temple->GetNode().Parent());
        myDragon->onGetKilled.Add<&TempleDruid::HandleOnDragonGetKilled>(this);
    }
    if (m_temple->myAnim) m_temple->myAnim->HidePart("egg");
    myDragon->GetNode().SetPosition(FirePoint());
    myDragon->GetNode().SetActive(true);
    myDragon->Summon(*skill, unitSkill.level, m_temple->dragonRallyModule.rallyPoint);
}

void TempleDruid::EndSummonCooldown() {
    m_temple->mySkills[kDragonSkill].isReady = true;
    StartSummonDragon();
}

void TempleDruid::HandleOnDragonGetKilled(const Hit&) {
    constexpr float kNextDragonDelay = 1;
    if (m_temple->myAnim) m_temple->myAnim->ShowPart("egg");  // for the next dragon
    if (m_temple->mySkills[kDragonSkill].isReady) Invoke<&TempleDruid::StartSummonDragon>(kNextDragonDelay);
}
