#include "minion_data.h"

#include "design/table.h"

void MinionData::ParseData(const Row& row) {
    BaseUnitData::ParseData(row);
    row.Read("explosion_region", explosionRadius);
    row.Read("explosion_damage", explosionDamage);
    row.Read("explosion_damage_type", explosionDamageType);
    row.ReadPercent("ignite_damage", igniteDamage);
    row.Read("ignite_time", igniteTime);
}

MinionData MinionData::ApplyUpgradeData(const UpgradeGolemTowerData& upgrade, const UpgradeGolemPurpleData& purple,
                                        UpgradeLevels levels) const {
    MinionData minion = *this;
    const float damageBonus = upgrade.GetDamageFraction(levels.silver) + purple.GetDamageFraction(levels.purple);
    for (float MinionData::*damage :
         {&MinionData::maxRangedDamage, &MinionData::minRangedDamage, &MinionData::maxDamage, &MinionData::minDamage})
        minion.*damage += this->*damage * damageBonus;
    minion.attackRange *= 1 + upgrade.GetRangeFraction(levels.silver);
    minion.critChance += purple.GetCritChanceBonus(levels.purple) * 100;
    return minion;
}
