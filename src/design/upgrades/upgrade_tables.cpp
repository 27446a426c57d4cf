#include "upgrade_tables.h"

// Reads one file for each class.
template<class Base, class... Lines>
static Rows<Base> ReadLines(const std::string& folder) {
    int line = 0;
    Rows<Base> list;
    (list.push_back(ReadFirst<Lines>(folder + "/" + std::to_string(line++))), ...);
    return list;
}
const DesignTable<TowerUpgradeData> Tables::silverUpgrades(
    "UpgradeDataLoader/towerUpgradeStats", ReadLines<TowerUpgradeData, UpgradeArcherTowerData, UpgradeBarrackTowerData,
                                                     UpgradeMageTowerData, UpgradeGolemTowerData, UpgradeHeroData>);
const DesignTable<PurpleUpgradeData> Tables::purpleUpgrades(
    "UpgradeDataLoader/towerUpgradePurpleStats",
    ReadLines<PurpleUpgradeData, UpgradeArcherPurpleData, UpgradeBarrackPurpleData, UpgradeMagePurpleData,
              UpgradeGolemPurpleData, UpgradeHeroPurpleData>);
