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
}
int BaseTowerData::GetTotalSellCost(int unit, int upgrade, int purple) const {
    return sellCost + Purple()->GetRefundGold(purple, sellCost, GetTotalCost(unit, upgrade, purple));
}

// ---- Archers

float ArcherTowerData::GetCostReducedPercent(int upgrade, int) const {
    return UpgradeData().GetCostReducedPercent(upgrade);
}
float ArcherTowerData::GetTotalMaxRangeDamage(int, int upgrade, int purple) const {
    return maxRangedDamage * (1 + UpgradeData().GetDamagePercent(upgrade) + purpleData->GetDamageBonusPercent(purple));
}
float ArcherTowerData::GetTotalMinRangeDamage(int, int upgrade, int purple) const {
    return minRangedDamage * (1 + UpgradeData().GetDamagePercent(upgrade) + purpleData->GetDamageBonusPercent(purple));
}
float ArcherTowerData::GetTotalAttackRange(int, int upgrade, int) const {
    return attackRange * (1 + UpgradeData().GetRangePercent(upgrade));
}
float ArcherTowerData::GetTotalCritDamage(int, int, int purple) const {
    return critDamage + purpleData->GetIncreaseCritDamagePercent(purple) * 100;
}
float ArcherTowerData::GetTotalAttackSpeed(int, int, int purple) const {
    return Faster(attackSpeed, 0, purpleData->GetAttackSpeedPercent(purple));
}
int ArcherTowerData::GetTotalCost(int, int upgrade, int purple) const {
    return Cheaper(cost, GetCostReducedPercent(upgrade, purple));
}

// ---- Barracks

void BarrackTowerData::ParseData(const Row& row) {
    BaseTowerData::ParseData(row);
    row.Read("time_train_soldier", timeTrainNewSoldier);
    row.Read("rally_range", rallyRange);
    row.Read("rally_range2", rallyRange2);
    row.Read("soldier_id", soldierId);
}
float BarrackTowerData::GetTotalTimeTrainNewSoldier(int, int upgrade, int) const {
    return timeTrainNewSoldier - UpgradeData().GetTrainFaster(upgrade);
}
float BarrackTowerData::GetTotalHealth(int, int upgrade, int purple) const {
    return health * (1 + UpgradeData().GetHpPercent(upgrade) + purpleData->GetIncreaseHealthPercent(purple));
}
float BarrackTowerData::GetTotalArmor(int, int upgrade, int) const {
    return armor + UpgradeData().GetArmorResistanceBonus(upgrade);
}
float BarrackTowerData::GetTotalResistance(int, int upgrade, int) const {
    return resistance + UpgradeData().GetArmorResistanceBonus(upgrade);
}
float BarrackTowerData::WithDamage(float damage, int upgrade, int purple) const {
    return damage * (1 + UpgradeData().GetDamagePercent(upgrade) + purpleData->GetIncreaseDamagePercent(purple));
}
float BarrackTowerData::GetTotalMaxDamage(int, int upgrade, int purple) const {
    return WithDamage(maxDamage, upgrade, purple);
}
float BarrackTowerData::GetTotalMinDamage(int, int upgrade, int purple) const {
    return WithDamage(minDamage, upgrade, purple);
}
float BarrackTowerData::GetTotalMaxRangeDamage(int, int upgrade, int purple) const {
    return WithDamage(maxRangedDamage, upgrade, purple);
}
float BarrackTowerData::GetTotalMinRangeDamage(int, int upgrade, int purple) const {
    return WithDamage(minRangedDamage, upgrade, purple);
}
float BarrackTowerData::GetTotalAttackSpeed(int, int, int purple) const {
    return Faster(attackSpeed, 0, purpleData->GetIncreaseAttackSpeedPercent(purple));
}

// ---- Elf sentinels

void ElfSentinelTowerData::ParseData(const Row& row) {
    BarrackTowerData::ParseData(row);
    row.Read("bow_attack_speed", rangedAttackSpeed);
}
float ElfSentinelTowerData::GetCostReducedPercent(int upgrade, int) const {
    return archerData->GetCostReducedPercent(upgrade);
}
float ElfSentinelTowerData::GetTotalMaxRangeDamage(int, int, int purple) const {
    return maxRangedDamage * (1 + archerPurpleData->GetDamageBonusPercent(purple));
}
float ElfSentinelTowerData::GetTotalMinRangeDamage(int, int, int purple) const {
    return minRangedDamage * (1 + archerPurpleData->GetDamageBonusPercent(purple));
}
float ElfSentinelTowerData::GetTotalAttackRange(int, int upgrade, int) const {
    return attackRange * (1 + archerData->GetRangePercent(upgrade));
}
float ElfSentinelTowerData::GetTotalCritDamage(int, int, int purple) const {
    return critDamage + archerPurpleData->GetIncreaseCritDamagePercent(purple) * 100;
}
int ElfSentinelTowerData::GetTotalCost(int, int upgrade, int purple) const {
    return Cheaper(cost, GetCostReducedPercent(upgrade, purple));
}

// ---- Golems

void GolemTowerData::ParseData(const Row& row) {
    BaseTowerData::ParseData(row);
    row.Read("damage_range", explodeRange);
}
float GolemTowerData::GetCostReducedPercent(int upgrade, int) const {
    return UpgradeData().GetCostReducedPercent(upgrade);
}
float GolemTowerData::WithDamage(float damage, int upgrade, int purple) const {
    return damage * (1 + UpgradeData().GetDamagePercent(upgrade) + purpleData->GetIncreaseDamagePercent(purple));
}
float GolemTowerData::GetTotalMaxRangeDamage(int, int upgrade, int purple) const {
    return WithDamage(maxRangedDamage, upgrade, purple);
}
float GolemTowerData::GetTotalMinRangeDamage(int, int upgrade, int purple) const {
    return WithDamage(minRangedDamage, upgrade, purple);
}
float GolemTowerData::GetTotalAttackRange(int, int upgrade, int) const {
    return attackRange * (1 + UpgradeData().GetRangePercent(upgrade));
}
float GolemTowerData::GetTotalCritChance(int, int, int purple) const {
    return critChance + purpleData->GetIncreaseCritRatePercent(purple) * 100;
}
int GolemTowerData::GetTotalCost(int, int upgrade, int purple) const {
    return Cheaper(cost, GetCostReducedPercent(upgrade, purple));
}

// ---- Mages

void MageTowerData::ParseData(const Row& row) {
    BaseTowerData::ParseData(row);
    row.Read("rally_range", rallyRange);
    row.Read("rally_range2", rallyRange2);
}
float MageTowerData::WithDamage(float damage, int upgrade, int purple) const {
    return damage * (1 + UpgradeData().GetDamagePercent(upgrade) + purpleData->GetIncreaseDamagePercent(purple));
}
float MageTowerData::GetTotalMaxRangeDamage(int, int upgrade, int purple) const {
    return WithDamage(maxRangedDamage, upgrade, purple);
}
float MageTowerData::GetTotalMinRangeDamage(int, int upgrade, int purple) const {
    return WithDamage(minRangedDamage, upgrade, purple);
}
float MageTowerData::GetTotalAttackRange(int, int upgrade, int purple) const {
    return attackRange *
           (1 + UpgradeData().GetRangePercent(upgrade) + purpleData->GetIncreaseAttackRangePercent(purple));
}
float MageTowerData::GetTotalAttackSpeed(int, int upgrade, int purple) const {
    return Faster(attackSpeed, UpgradeData().GetAttackSpeedPercent(upgrade),
                  purpleData->GetIncreaseAttackSpeedPercent(purple));
}
