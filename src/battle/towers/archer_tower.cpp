#include "archer_tower.h"

#include "archer.h"
#include "base/random.h"
#include "base/types/upgrade_type.h"
#include "battle/statuses/affect_stat_effect.h"
#include "design/units/tower_data.h"
#include "design/units/tower_tables.h"

REGISTER_COMPONENT(ArcherTower)

void ArcherTower::OnCreate() {
    ShootingTower::OnCreate();
    std::vector<Archer*> archers;
    GetNode().GetAll(archers);
    myArchers.assign(archers.begin(), archers.end());
}

void ArcherTower::InitData() {
    const auto row = Tables::archers[TableRow()];
    if (!row) return;
    const UpgradeLevels levels = LevelsOf(UpgradeType::Archer);
    InitTowerRow(*row, *row->purpleData, levels);
    ReduceSkillPrices(row->UpgradeData().GetCostReductionFraction(levels.silver));
    constexpr int kStrongerShotLevel = 5;
    purpleUpgrade = levels.purple >= kStrongerShotLevel ? row->purpleData : nullptr;
}

void ArcherTower::InitTower(TowerSlot* slot) {
    ShootingTower::InitTower(slot);
    currentArcher = 0;
    for (Archer* archer : myArchers) {
        archer->minRangedDamage = minRangedDamage.Base();
        archer->maxRangedDamage = maxRangedDamage.Base();
        archer->maxAttackRange = maxAttackRange;
        archer->maxCritChance = maxCritChance;
        archer->maxCritDamage = maxCritDamage;
        archer->maxAttackInterval = maxAttackInterval * float(myArchers.size());
        archer->Init();
    }
}

void ArcherTower::BeginAttack() {
    if (myArchers.empty()) return;
    myArchers[size_t(currentArcher)]->BeginAttack(*target, attackInterval * float(myArchers.size()));
    currentArcher = (currentArcher + 1) % int(myArchers.size());
}

bool ArcherTower::RollStrongerShot(AttackType attackType, float damage) const {
    return purpleUpgrade && Random::Roll(purpleUpgrade->bonusDamageChance) && target && !target->isDead &&
           attackType == AttackType::RANGED && damage > 0;
}

float ArcherTower::StrongerShotDamage(float damage, const BaseUnit& victim) const {
    return damage + purpleUpgrade->bonusDamageByArmorFraction * victim.armor +
           purpleUpgrade->bonusDamageByResistanceFraction * victim.resistance;
}

void ArcherTower::BoostAttackSpeed() {
    const auto speedUp = [this](BaseUnit* unit) {
        AffectStatEffect::ChangeStat(*unit, EFFECT_TYPE::ATTACK_SPEED, StatType::ATTACK_SPEED,
                                     {.fraction = purpleUpgrade->bonusAttackSpeedFraction},
                                     purpleUpgrade->bonusAttackSpeedTime);
    };
    for (Archer* archer : myArchers) speedUp(archer);
    speedUp(this);
}
