#include "cursed_one.h"

#include "battle/heroes/summoned_data.h"
#include "battle/towers/soldiers/soldier.h"
#include "battle/units/health_bar_module.h"

REGISTER_COMPONENT(CursedOne)

static void SetFree(BaseHero& hero, bool isFree) {
    hero.canFight = hero.movementModule->canMove = hero.skillModule.canSkill = isFree;
    hero.SetDetectRange(isFree);
    hero.SetActiveHealthBar(isFree);
    if (!isFree) hero.ordersRefused.Raise();
}

static void SetFree(Soldier& soldier, bool isFree) {
    soldier.canAttack = isFree;
    if (soldier.healthBarModule) soldier.healthBarModule->GetNode().SetActive(isFree);
}

static void SetFree(BaseUnit& unit, bool isFree) {
    unit.OnCancelCombat();
    unit.myAnim->SetEnabled(isFree);
    constexpr float kUntilHeIsFree = 1e6f;  // a shorter hiding that has begun would end too soon
    if (isFree) unit.SetInSight(true);
    else unit.HideFor(kUntilHeIsFree);
    if (auto* hero = unit.As<BaseHero>()) SetFree(*hero, isFree);
    if (auto* soldier = unit.As<Soldier>()) SetFree(*soldier, isFree);
}

CursedOne* CursedOne::Replace(BaseUnit& victim) {
    static const auto numbers = ReadFirst<SummonedData>("QueenWillowmereSkill0/_skeletonText");
    auto* one =
        Instantiate(*World::Get().templates.Get("Heros/cursed_one"), victim.GetNode().Parent()).Get<CursedOne>();
    one->m_victim = &victim;
    one->GetNode().SetPosition(victim.Position());
    one->SetData(numbers.get());
    one->timeCooldownRally = numbers->restsAfter;
    one->InitHero(false);
    one->canFight = false;
    one->SetTriggerAnim("born");
    one->SetActiveAura(false);  // whoever has a ring keeps his own
    if (auto* hero = victim.As<BaseHero>()) hero->onHeroMove.Add<&CursedOne::Follow>(one);
    SetFree(victim, false);
    return one;
}

void CursedOne::GiveBack() {
    if (BaseUnit* victim = m_victim; victim && !victim->isDead) {
        SetFree(*victim, true);
    } else if (victim) {  // his fall has not been seen
        victim->myAnim->SetEnabled(true);
        victim->myAnim->SetTrigger("die");
        if (auto* soldier = victim->As<Soldier>()) SetFree(*soldier, true);  // for his next life
    }
    GetNode().Destroy();
}

void CursedOne::UpdateManually() {
    if (IsGone()) return;  // felled by somebody whose turn came before his
    BaseHero::UpdateManually();
    BaseUnit* victim = m_victim;
    if (!victim) return;
    victim->myAnim->beside = Beside();  // what still belongs to him is seen where his skeleton is
    if (!victim->As<Soldier>()) return victim->GetNode().SetPosition(Position());
    // A soldier's feet know the way to his post.
    const Vec3 place = victim->Position();
    const bool isOnTheWay = place != Position();
    if (isOnTheWay) movementModule->UpdateDirection(place);
    GetNode().SetPosition(place);
    movementModule->SetRallyPoint(place);
    myAnim->Settle(isOnTheWay ? "move" : "idle");
}

void CursedOne::Follow(const Vec3& place) {
    movementModule->SetRallyPoint(place);
    Move(place, HeroMoveType::AROUND);
}

void CursedOne::SelectUnit() {
    if (BaseUnit* victim = m_victim) victim->SelectUnit();
}

void CursedOne::HandleOnGetKilled(const Hit& hit) {
    BaseUnit::HandleOnGetKilled(hit);  // no hero has died yet
}
