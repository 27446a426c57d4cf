#include "base_hero_attack_module.h"

#include "base/chance.h"
#include "base/layer_constants.h"
#include "base_hero_movement_module.h"
#include "battle/enemies/base_enemy.h"
#include "battle/enemies/base_ranged_enemy.h"

REGISTER_COMPONENT(BaseHeroAttackModule)

// Hand to hand: nobody stands in a flyer's way, or leaves the map for a fight.
static bool CanFight(const BaseUnit* enemy, const BaseHeroMovementModule& feet) {
    return enemy && !enemy->isDead && !enemy->IsType(UnitType::FLY) && !feet.IsOutside(enemy->Position());
}

bool BaseHeroAttackModule::ListenAttack(bool heroCanAttack, bool isDead, bool isSkillFinish, StateUnit state) {
    if (!canAttack || !heroCanAttack || state == StateUnit::SKILL || isDead || !isSkillFinish) return false;
    const bool isNear = GetEnemyAttack();
    if (!isNear && !GetEnemyAttackRange()) return false;
    attackTypeUnit = isNear ? AttackType::MELEE : AttackType::RANGED;
    return true;
}

// One whom nobody blocks yet, before all others.
BaseUnit* BaseHeroAttackModule::GetEnemyAttack() const {
    const BaseHeroMovementModule& feet = *Get<BaseHeroMovementModule>();
    BaseUnit* chosen = nullptr;
    for (BaseUnit* enemy : myDetectAttack->list) {
        if (!CanFight(enemy, feet)) continue;
        if (!chosen) chosen = enemy;
        const float distance = Vec2(enemy->Position() - GetNode().Position()).Length();
        if (!enemy->target && !enemy->As<BaseRangedEnemy>() && distance <= myDetectAttack->Radius()) chosen = enemy;
    }
    return chosen;
}

BaseUnit* BaseHeroAttackModule::GetEnemyAttackRange() const {
    return myDetectRange && myDetectRange->GetNode().IsActive() ? myDetectRange->First() : nullptr;
}

Vec3 BaseHeroAttackModule::GetPointEnemyAttack(BaseUnit* unit) {
    isSecondTarget = false;
    const BaseEnemy* enemy = unit ? unit->As<BaseEnemy>() : nullptr;
    if (!enemy) return GetNode().Position();
    const float reach = std::max(myDetectAttack->Radius() - 0.05f, 0.0f);
    const float away = std::clamp(enemy->distanceAttack + distanceAttack, 0.0f, reach);
    const float ahead = enemy->Direction().x >= 0 ? away : -away;
    const Vec3 at = enemy->Position();
    if (!enemy->target || enemy->target.Get() == Get<BaseUnit>()) return {at.x + ahead, at.y, at.y / 10};
    isSecondTarget = true;
    constexpr float kSpread = 0.1f;
    const float x = Chance::Range(at.x - ahead - kSpread, at.x - ahead + kSpread);
    const float y = Chance::Range(at.y - kSpread, at.y + kSpread);
    return {x, y, y / 10};
}

bool BaseHeroAttackModule::CheckDistanceAttack(const Vec3& nextPoint, float moveSpeed) {
    const float step = std::max(World::Get().clock.delta * moveSpeed, 0.01f);
    if (Vec2(nextPoint - GetNode().Position()).Length() > step) return false;
    GetNode().SetPosition(nextPoint);
    return true;
}

std::vector<BaseUnit*> BaseHeroAttackModule::GetEnemyInSights() const {
    std::vector<BaseUnit*> found;
    for (const Range* range : {myDetectAttack.Get(), myDetectRange.Get()})
        if (range)
            for (BaseUnit* unit : range->list)
                if (unit && !unit->isDead) found.push_back(unit);
    return found;
}

void BaseHeroAttackModule::SetActiveRangedDetect(bool isActive) {
    if (myDetectRange) myDetectRange->GetNode().SetActive(isActive);
}

void BaseHeroAttackModule::SetDetectRange(bool isOn) {
    for (Range* range : {myDetectAttack.Get(), myDetectRange.Get()})
        if (range) range->SetOpen(isOn);
}
