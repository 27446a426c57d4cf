#include "cursed_skeleton.h"

#include "battle/heroes/summoned_data.h"
#include "battle/towers/soldiers/soldier.h"
#include "battle/units/health_bar_module.h"

REGISTER_COMPONENT(CursedSkeleton)

static void SetUnitEnabled(BaseHero& hero, bool isEnabled) {
    hero.canFight = hero.movementModule->allowsMoves = hero.skillModule.canCast = isEnabled;
    hero.SetDetecting(isEnabled);
    hero.SetHealthBarVisible(isEnabled);
    if (isEnabled) return;
    hero.movementModule->CancelMove();  // afterwards the hero sets out for its rally point anew
    hero.ordersRefused.Raise();
}

static void SetUnitEnabled(Soldier& soldier, bool isEnabled) {
    soldier.canAttack = isEnabled;
    if (soldier.healthBarModule) soldier.healthBarModule->GetNode().SetActive(isEnabled);
}

static void SetUnitEnabled(BaseUnit& unit, bool isEnabled) {
    unit.myAnim->SetEnabled(isEnabled);     // starts the first clip again
    unit.CancelCombat();                    // starts to walk
    constexpr float kUntilRestored = 1e6f;  // seconds; outlasts any HideFor that already runs
    if (isEnabled) unit.SetDetectable(true);
    else unit.HideFor(kUntilRestored);
    if (auto* hero = unit.As<BaseHero>()) SetUnitEnabled(*hero, isEnabled);
    if (auto* soldier = unit.As<Soldier>()) SetUnitEnabled(*soldier, isEnabled);
}

static const DesignTable cursedSkeletons("QueenWillowmereSkill0/_skeletonText", EachLine<SummonedData>());

CursedSkeleton* CursedSkeleton::Replace(BaseUnit& victim) {
    const auto numbers = cursedSkeletons[0];
    auto* skeleton =
        Instantiate(*World::Get().templates.Get("Heros/cursed_one"), victim.GetNode().Parent()).Get<CursedSkeleton>();
    skeleton->m_victim = &victim;
    skeleton->GetNode().SetPosition(victim.Position());
    skeleton->SetData(numbers.get());
    skeleton->restDelay = numbers->restDelay;
    skeleton->InitHero(false);
    skeleton->myAnim->drawOffset = victim.DrawOffset();
    skeleton->canFight = false;
    skeleton->SetAnimation("born");
    skeleton->SetAuraVisible(false);  // the victim keeps its own selection ring
    if (auto* hero = victim.As<BaseHero>()) hero->onHeroMove.Add<&CursedSkeleton::Follow>(skeleton);
    else skeleton->movementModule->allowsMoves = false;  // the soldier moves it
    SetUnitEnabled(victim, false);
    return skeleton;
}

void CursedSkeleton::RestoreVictim() {
    if (BaseUnit* victim = m_victim; victim && !victim->isDead) {
        SetUnitEnabled(*victim, true);
    } else if (victim) {  // it died while hidden: show its death now
        victim->myAnim->SetEnabled(true);
        victim->myAnim->SetTrigger("die");
        if (auto* soldier = victim->As<Soldier>()) SetUnitEnabled(*soldier, true);  // for its respawn
    }
    GetNode().Destroy();
}

void CursedSkeleton::UpdateManually() {
    if (IsDestroyed()) return;  // killed earlier in this frame, by another unit
    BaseHero::UpdateManually();
    BaseUnit* victim = m_victim;
    if (!victim) return;
    victim->myAnim->drawOffset = DrawOffset();  // draws the victim's remaining effects at the skeleton
    const bool isRising = myAnim->IsPlaying("born");
    if (isRising || !victim->As<Soldier>()) return victim->GetNode().SetPosition(Position());
    if (World::Get().clock.delta <= 0) return;  // at 120 frames a second, every other one has no game step
    // A hidden soldier still walks to its rally point by itself, and the skeleton follows it.
    const Vec3 place = victim->Position();
    const bool isMoving = place != Position();
    if (isMoving) movementModule->Face(place);
    GetNode().SetPosition(place);
    movementModule->SetRallyPoint(place);
    myAnim->QueueLoop(isMoving ? "move" : "idle");
}

void CursedSkeleton::Follow(const Vec3& place) {
    movementModule->SetRallyPoint(place);
    Move(place, PathType::AROUND_OBSTACLES);
}

void CursedSkeleton::SelectUnit() {
    if (BaseUnit* victim = m_victim) victim->SelectUnit();
}

void CursedSkeleton::HandleOnGetKilled(const Hit& hit) {
    BaseUnit::HandleOnGetKilled(hit);  // skips BaseHero's handler: no hero has died
}
