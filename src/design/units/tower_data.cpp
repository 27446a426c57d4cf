#include "tower_data.h"

#include "design/table.h"
#include "stat_limits.h"

static float Faster(float seconds, float upgrade, float purple) {
    return StatLimits::ClampAttackSpeed(seconds - seconds * StatLimits::GetAttackSpeedIncrease(upgrade) -
                                        seconds * StatLimits::GetAttackSpeedIncrease(purple));
}
// Cut off, but 70 - 10 % is 63 and not 62.99.
static int Cheaper(int cost, float fraction) { return std::max(0, int(float(cost) * (1 - fraction) + 0.001f)); }

void BaseTowerData::ParseData(const Row& row) {
    BaseUnitData::ParseData(row);
    row.Read("level", level);
    row.Read("branch", branch);
    row.Read("cost", cost);
    row.Read("sell_cost", sellCost);
    row.ReadPercent("sell_skills_percent", sellSkillsPart);
}

TowerStrength BaseTowerData::StrengthAt(UpgradeLevels levels) const {
    TowerStrength strength{*this, cost, sellCost};
    Strengthen(strength, levels);
    return strength;
}

void ArcherTowerData::Strengthen(TowerStrength& tower, UpgradeLevels levels) const {
    const UpgradeArcherTowerData& upgrade = UpgradeData();
    const float harder =
        1 + upgrade.GetDamagePercent(levels.upgrade) + purpleData->GetDamageBonusPercent(levels.purple);
    tower.minRangedDamage *= harder;
    tower.maxRangedDamage *= harder;
    tower.attackRange *= 1 + upgrade.GetRangePercent(levels.upgrade);
    tower.critDamage += purpleData->GetIncreaseCritDamagePercent(levels.purple) * 100;
    tower.attackSpeed = Faster(tower.attackSpeed, 0, purpleData->GetAttackSpeedPercent(levels.purple));
    tower.cost = Cheaper(cost, upgrade.GetCostReducedPercent(levels.upgrade));
}

void BarrackTowerData::ParseData(const Row& row) {
    BaseTowerData::ParseData(row);
    row.Read("time_train_soldier", timeTrainNewSoldier);
    row.Read("rally_range", rallyRange);
    row.Read("rally_range2", rallyRange2);
    row.Read("soldier_id", soldierId);
}

void BarrackTowerData::Strengthen(TowerStrength& tower, UpgradeLevels levels) const {
    const UpgradeBarrackTowerData& upgrade = UpgradeData();
    tower.timeTrainNewSoldier = timeTrainNewSoldier - upgrade.GetTrainFaster(levels.upgrade);
    tower.health *= 1 + upgrade.GetHpPercent(levels.upgrade) + purpleData->GetIncreaseHealthPercent(levels.purple);
    tower.armor += upgrade.GetArmorResistanceBonus(levels.upgrade);
    tower.resistance += upgrade.GetArmorResistanceBonus(levels.upgrade);
    const float harder =
        1 + upgrade.GetDamagePercent(levels.upgrade) + purpleData->GetIncreaseDamagePercent(levels.purple);
    for (float* damage : {&tower.minDamage, &tower.maxDamage, &tower.minRangedDamage, &tower.maxRangedDamage})
        *damage *= harder;
    tower.attackSpeed = Faster(tower.attackSpeed, 0, purpleData->GetIncreaseAttackSpeedPercent(levels.purple));
}

void ElfSentinelTowerData::ParseData(const Row& row) {
    BarrackTowerData::ParseData(row);
    row.Read("bow_attack_speed", rangedAttackSpeed);
}

void ElfSentinelTowerData::Strengthen(TowerStrength& tower, UpgradeLevels levels) const {
    BarrackTowerData::Strengthen(tower, levels);
    const float harder = 1 + archerPurpleData->GetDamageBonusPercent(levels.purple);
    tower.minRangedDamage = minRangedDamage * harder;
    tower.maxRangedDamage = maxRangedDamage * harder;
    tower.attackRange *= 1 + archerData->GetRangePercent(levels.upgrade);
    tower.critDamage += archerPurpleData->GetIncreaseCritDamagePercent(levels.purple) * 100;
    tower.cost = Cheaper(cost, archerData->GetCostReducedPercent(levels.upgrade));
}

void GolemTowerData::ParseData(const Row& row) {
    BaseTowerData::ParseData(row);
    row.Read("damage_range", explodeRange);
}

void GolemTowerData::Strengthen(TowerStrength& tower, UpgradeLevels levels) const {
    const UpgradeGolemTowerData& upgrade = UpgradeData();
    const float harder =
        1 + upgrade.GetDamagePercent(levels.upgrade) + purpleData->GetIncreaseDamagePercent(levels.purple);
    tower.minRangedDamage *= harder;
    tower.maxRangedDamage *= harder;
    tower.attackRange *= 1 + upgrade.GetRangePercent(levels.upgrade);
    tower.critChance += purpleData->GetIncreaseCritRatePercent(levels.purple) * 100;
    tower.cost = Cheaper(cost, upgrade.GetCostReducedPercent(levels.upgrade));
}

void MageTowerData::ParseData(const Row& row) {
    BaseTowerData::ParseData(row);
    row.Read("rally_range", rallyRange);
    row.Read("rally_range2", rallyRange2);
}

void MageTowerData::Strengthen(TowerStrength& tower, UpgradeLevels levels) const {
    const UpgradeMageTowerData& upgrade = UpgradeData();
    const float harder =
        1 + upgrade.GetDamagePercent(levels.upgrade) + purpleData->GetIncreaseDamagePercent(levels.purple);
    tower.minRangedDamage *= harder;
    tower.maxRangedDamage *= harder;
    tower.attackRange *=
        1 + upgrade.GetRangePercent(levels.upgrade) + purpleData->GetIncreaseAttackRangePercent(levels.purple);
    tower.attackSpeed = Faster(tower.attackSpeed, upgrade.GetAttackSpeedPercent(levels.upgrade),
                               purpleData->GetIncreaseAttackSpeedPercent(levels.purple));
}
