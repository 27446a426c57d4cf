#include "unit_totals.h"

#include "battle/units/base_unit.h"
#include "design/units/base_unit_data.h"

void SetTotalStats(BaseUnit& unit, const BaseUnitData& data, int upgrade, int purple) {
    const int id = unit.id = data.id;
    unit.maxHealth = data.GetTotalHealth(id, upgrade, purple);
    unit.maxMoveSpeed = data.GetTotalMoveSpeed(id, upgrade, purple);
    unit.maxAttackSpeed = data.GetTotalAttackSpeed(id, upgrade, purple);
    unit.maxArmor = data.GetTotalArmor(id, upgrade, purple);
    unit.maxResistance = data.GetTotalResistance(id, upgrade, purple);
    unit.minDamage = data.GetTotalMinDamage(id, upgrade, purple);
    unit.maxDamage = data.GetTotalMaxDamage(id, upgrade, purple);
    unit.minRangedDamage = data.GetTotalMinRangeDamage(id, upgrade, purple);
    unit.maxRangedDamage = data.GetTotalMaxRangeDamage(id, upgrade, purple);
    unit.maxAttackRange = data.GetTotalAttackRange(id, upgrade, purple);
    unit.maxCritChance = int(data.GetTotalCritChance(id, upgrade, purple));
    unit.maxCritDamage = data.GetTotalCritDamage(id, upgrade, purple);
    unit.maxRegenRate = data.GetTotalRegenRate(id, upgrade, purple);
}
