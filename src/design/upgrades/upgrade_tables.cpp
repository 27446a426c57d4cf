#include "design/loaders.h"
#include "design/readers.h"
#include "tower_upgrade_data.h"
#include "upgrade_item_data.h"
#include "upgrade_purple_data.h"

static const std::string folder = "UpgradeDataLoader/";

static Rows<ValueRow<int>> ReadPrices(const Table& table) {
    Rows<ValueRow<int>> list;
    for (const Row row : table) list.push_back(std::make_shared<ValueRow<int>>(row.Need<int>("price")));
    return list;
}

template<class Base, class... Members>
static Rows<Base> ReadLines(const std::string& name) {
    int line = 0;
    Rows<Base> list;
    (list.push_back(ReadFirst<Members>(folder + name + "/" + std::to_string(line++))), ...);
    return list;
}

void LoadUpgrades(DesignTables& tables) {
    const auto stars = [&](const char* file, LocalDataType type) {
        tables.SetLocalData(ReadChecked(folder + file, ReadEach<UpgradeItemData>, 5), type);
    };
    stars("towerUpgradeStarRequire", LocalDataType::TowerUpgradeStar);
    stars("powerUpUpgradeStarRequire", LocalDataType::PowerUpUpgradeStar);
    stars("towerUpgradeStarPurpleRequire", LocalDataType::TowerUpgradePurpleStar);
    tables.SetLocalData(ReadChecked(folder + "powerUpUpgradeUnlockPrice", ReadPrices, 5),
                        LocalDataType::PowerUpUnlockPrice);
    tables.SetLocalData(ReadChecked(folder + "towerUpgradeUnlockPurplePrice", ReadPrices, 5),
                        LocalDataType::TowerUpgradeStarPurpleUnlockPrice);
    tables.SetLocalData(ReadLines<TowerUpgradeData, UpgradeArcherTowerData, UpgradeBarrackTowerData,
                                  UpgradeMageTowerData, UpgradeGolemTowerData, UpgradeHeroData>("towerUpgradeStats"),
                        LocalDataType::TowerUpgrade);
    tables.SetLocalData(
        ReadLines<IUpgradeStarPurpleData, UpgradeArcherPurpleData, UpgradeBarrackPurpleData, UpgradeMagePurpleData,
                  UpgradeGolemPurpleData, UpgradeHeroPurpleData>("towerUpgradePurpleStats"),
        LocalDataType::UpgradeStarPurple);
}
