#include "archer_skills.h"

#include "base/random.h"
#include "design/table.h"

REGISTER_COMPONENT(DamageIgnoreArmor)
REGISTER_COMPONENT(ComboShotSkill)
REGISTER_COMPONENT(SleepArrowSkill)
REGISTER_COMPONENT(TrueshotAuraSkill)
REGISTER_COMPONENT(HunterExplodeArrowSkill)
REGISTER_COMPONENT(HunterDoubleArrowSkill)
REGISTER_COMPONENT(ExplodeArrowSkill)
REGISTER_COMPONENT(DeadArrowSkill)

void DamageIgnoreArmor::ReadLevel(const Row& row, int level) {
    BaseSkill::ReadLevel(row, level);
    chance[level] = row.ReadRequired<float>("chance");
    resistancePercent[level] = row.ReadRequired<float>("resistance_percent");
}

void ComboShotSkill::ReadLevel(const Row& row, int level) {
    BaseSkill::ReadLevel(row, level);
    duration[level] = row.ReadRequired<float>("duration");
    damagePerShot[level] = row.ReadRequired<float>("damage_per_shot");
}

void SleepArrowSkill::ReadLevel(const Row& row, int level) {
    BaseSkill::ReadLevel(row, level);
    duration[level] = row.ReadRequired<float>("duration");
    sleepChance[level] = row.ReadRequired<float>("chance");
}

void TrueshotAuraSkill::ReadLevel(const Row& row, int level) {
    BaseSkill::ReadLevel(row, level);
    rangePercentBonus[level] = row.ReadRequired<float>("range_bonus_percent");
    critChanceBonus[level] = row.ReadRequired<int>("crit_bonus_percent");
}

void HunterExplodeArrowSkill::ReadLevel(const Row& row, int level) {
    BaseSkill::ReadLevel(row, level);
    radius[level] = row.ReadRequired<float>("aoe");
    explosionChance[level] = row.ReadRequired<float>("rate_pecent") / 100;
    chancePerTower[level] = row.ReadRequired<float>("increase_rate_pecent") / 100;
    damageFraction[level] = row.ReadRequired<float>("damage_percent") / 100;
}

bool HunterExplodeArrowSkill::RollExplosion(int level, int otherTowerCount) const {
    return Random::Roll(explosionChance[level] + chancePerTower[level] * float(otherTowerCount));
}

void HunterDoubleArrowSkill::ReadLevel(const Row& row, int level) {
    BaseSkill::ReadLevel(row, level);
    damageFraction[level] = row.ReadRequired<float>("damage_percent") / 100;
}

void ExplodeArrowSkill::ReadLevel(const Row& row, int level) {
    BaseSkill::ReadLevel(row, level);
    radius[level] = row.ReadRequired<float>("aoe");
    damage[level] = row.ReadRequired<float>("damage");
}

void DeadArrowSkill::ReadLevel(const Row& row, int level) {
    BaseSkill::ReadLevel(row, level);
    chance[level] = row.ReadRequired<float>("chance");
}
