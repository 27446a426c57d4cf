#include "tower_data.h"

#include "design/table.h"
#include "stat_limits.h"

static float ReduceAttackInterval(float seconds, float upgrade, float purple) {
    return StatLimits::ClampAttackInterval(seconds - seconds * StatLimits::ToIntervalReduction(upgrade) -
                                           seconds * StatLimits::ToIntervalReduction(purple));
}
// Rounds down. 0.001 corrects rounding errors, such as 62.99 for 70 - 10 %.
static int ReduceCost(int cost, float fraction) { return std::max(0, int(float(cost) * (1 - fraction) + 0.001f)); }

void BaseTowerData::ParseData(const Row& row) {
    BaseUnitData::ParseData(row);
    row.Read("level", level);
    row.Read("branch", branch);
    row.Read("cost", cost);
    row.Read("sell_cost", sellCost);
    row.ReadPercent("sell_skills_percent", skillRefundPart);
}

TowerStats BaseTowerData::StatsAt(UpgradeLevels levels) const {
    TowerStats stats{*this, cost, sellCost};
    ApplyUpgrades(stats, levels);
    return stats;
}

void ArcherTowerData::ApplyUpgrades(TowerStats& tower, UpgradeLevels levels) const {
    const UpgradeArcherTowerData& upgrade = UpgradeData();
    const float damageFactor =
        1 + upgrade.GetDamageFraction(levels.silver) + purpleData->GetDamageFraction(levels.purple);
    tower.minRangedDamage *= damageFactor;
    tower.maxRangedDamage *= damageFactor;
    tower.attackRange *= 1 + upgrade.GetRangeFraction(levels.silver);
    tower.critDamage += purpleData->GetCritDamageBonus(levels.purple) * 100;
    tower.attackInterval =
        ReduceAttackInterval(tower.attackInterval, 0, purpleData->GetAttackSpeedFraction(levels.purple));
    tower.cost = ReduceCost(cost, upgrade.GetCostReductionFraction(levels.silver));
}

void BarrackTowerData::ParseData(const Row& row) {
    BaseTowerData::ParseData(row);
    row.Read("time_train_soldier", soldierTrainingTime);
    row.Read("rally_range", rallyRange);
    row.Read("rally_range2", rallyRange2);
    row.Read("soldier_id", soldierId);
}

void BarrackTowerData::ApplyUpgrades(TowerStats& tower, UpgradeLevels levels) const {
    const UpgradeBarrackTowerData& upgrade = UpgradeData();
    tower.soldierTrainingTime = soldierTrainingTime - upgrade.GetTrainFaster(levels.silver);
    tower.health *= 1 + upgrade.GetHealthFraction(levels.silver) + purpleData->GetHealthFraction(levels.purple);
    tower.armor += upgrade.GetArmorResistanceBonus(levels.silver);
    tower.resistance += upgrade.GetArmorResistanceBonus(levels.silver);
    const float damageFactor =
        1 + upgrade.GetDamageFraction(levels.silver) + purpleData->GetDamageFraction(levels.purple);
    for (float* damage : {&tower.minDamage, &tower.maxDamage, &tower.minRangedDamage, &tower.maxRangedDamage})
        *damage *= damageFactor;
    tower.attackInterval =
        ReduceAttackInterval(tower.attackInterval, 0, purpleData->GetAttackSpeedFraction(levels.purple));
}

void ElfSentinelTowerData::ParseData(const Row& row) {
    BarrackTowerData::ParseData(row);
    row.Read("bow_attack_speed", rangedAttackInterval);
}

void ElfSentinelTowerData::ApplyUpgrades(TowerStats& tower, UpgradeLevels levels) const {
    BarrackTowerData::ApplyUpgrades(tower, levels);
    const float damageFactor = 1 + archerPurpleData->GetDamageFraction(levels.purple);
    tower.minRangedDamage = minRangedDamage * damageFactor;
    tower.maxRangedDamage = maxRangedDamage * damageFactor;
    tower.attackRange *= 1 + archerData->GetRangeFraction(levels.silver);
    tower.critDamage += archerPurpleData->GetCritDamageBonus(levels.purple) * 100;
    tower.cost = ReduceCost(cost, archerData->GetCostReductionFraction(levels.silver));
}

void GolemTowerData::ParseData(const Row& row) {
    BaseTowerData::ParseData(row);
    row.Read("damage_range", explodeRange);
}

void GolemTowerData::ApplyUpgrades(TowerStats& tower, UpgradeLevels levels) const {
    const UpgradeGolemTowerData& upgrade = UpgradeData();
    const float damageFactor =
        1 + upgrade.GetDamageFraction(levels.silver) + purpleData->GetDamageFraction(levels.purple);
    tower.minRangedDamage *= damageFactor;
    tower.maxRangedDamage *= damageFactor;
    tower.attackRange *= 1 + upgrade.GetRangeFraction(levels.silver);
    tower.critChance += purpleData->GetCritChanceBonus(levels.purple) * 100;
    tower.cost = ReduceCost(cost, upgrade.GetCostReductionFraction(levels.silver));
}

void MageTowerData::ParseData(const Row& row) {
    BaseTowerData::ParseData(row);
    row.Read("rally_range", rallyRange);
    row.Read("rally_range2", rallyRange2);
}

void MageTowerData::ApplyUpgrades(TowerStats& tower, UpgradeLevels levels) const {
    const UpgradeMageTowerData& upgrade = UpgradeData();
    const float damageFactor =
        1 + upgrade.GetDamageFraction(levels.silver) + purpleData->GetDamageFraction(levels.purple);
    tower.minRangedDamage *= damageFactor;
    tower.maxRangedDamage *= damageFactor;
    tower.attackRange *=
        1 + upgrade.GetRangeFraction(levels.silver) + purpleData->GetAttackRangeFraction(levels.purple);
    tower.attackInterval = ReduceAttackInterval(tower.attackInterval, upgrade.GetAttackSpeedFraction(levels.silver),
                                                purpleData->GetAttackSpeedFraction(levels.purple));
}
