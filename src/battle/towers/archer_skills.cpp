#include "archer_skills.h"

#include "base/chance.h"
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
    chance[level] = row.Need<float>("chance");
    resistancePercent[level] = row.Need<float>("resistance_percent");
}

void ComboShotSkill::ReadLevel(const Row& row, int level) {
    BaseSkill::ReadLevel(row, level);
    duration[level] = row.Need<float>("duration");
    damagePerShot[level] = row.Need<float>("damage_per_shot");
}

void SleepArrowSkill::ReadLevel(const Row& row, int level) {
    BaseSkill::ReadLevel(row, level);
    duration[level] = row.Need<float>("duration");
    sleepChance[level] = row.Need<float>("chance");
}

void TrueshotAuraSkill::ReadLevel(const Row& row, int level) {
    BaseSkill::ReadLevel(row, level);
    rangePercentBonus[level] = row.Need<float>("range_bonus_percent");
    critChanceBonus[level] = row.Need<int>("crit_bonus_percent");
}

void HunterExplodeArrowSkill::ReadLevel(const Row& row, int level) {
    BaseSkill::ReadLevel(row, level);
    aoe[level] = row.Need<float>("aoe");
    ratePercent[level] = row.Need<float>("rate_pecent") / 100;
    increaseRatePercent[level] = row.Need<float>("increase_rate_pecent") / 100;
    damagePercent[level] = row.Need<float>("damage_percent") / 100;
}

bool HunterExplodeArrowSkill::RollExplosion(int level, int numberActive) const {
    return Chance::GetBool(ratePercent[level] + increaseRatePercent[level] * float(numberActive));
}

void HunterDoubleArrowSkill::ReadLevel(const Row& row, int level) {
    BaseSkill::ReadLevel(row, level);
    damagePercent[level] = row.Need<float>("damage_percent") / 100;
}

void ExplodeArrowSkill::ReadLevel(const Row& row, int level) {
    BaseSkill::ReadLevel(row, level);
    aoe[level] = row.Need<float>("aoe");
    damage[level] = row.Need<float>("damage");
}

void DeadArrowSkill::ReadLevel(const Row& row, int level) {
    BaseSkill::ReadLevel(row, level);
    chance[level] = row.Need<float>("chance");
}
