/*
 * Defines the silver and purple effect tables, in which each entry has a class of its own.
 */
#include "upgrade_tables.h"

// The comma fold runs left to right, so class order must match file numbers: the first reads
// folder/0, the fifth folder/4.
template<class Base, class... Derived>
static Rows<Base> ReadEachClass(const std::string& folder) {
    int index = 0;
    Rows<Base> list;
    (list.push_back(ReadFirst<Derived>(folder + "/" + std::to_string(index++))), ...);
    return list;
}
const DesignTable<TowerUpgradeData> Tables::silverUpgrades(
    "UpgradeDataLoader/towerUpgradeStats",
    ReadEachClass<TowerUpgradeData, UpgradeArcherTowerData, UpgradeBarrackTowerData, UpgradeMageTowerData,
                  UpgradeGolemTowerData, UpgradeHeroData>);
const DesignTable<PurpleUpgradeData> Tables::purpleUpgrades(
    "UpgradeDataLoader/towerUpgradePurpleStats",
    ReadEachClass<PurpleUpgradeData, UpgradeArcherPurpleData, UpgradeBarrackPurpleData, UpgradeMagePurpleData,
                  UpgradeGolemPurpleData, UpgradeHeroPurpleData>);
