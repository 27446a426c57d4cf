#include "design/loaders.h"
#include "design/readers.h"
#include "tower_data.h"

static constexpr size_t kLevels = 4, kRows = 6;  // the last level has two more branches

template<class T>
static Draft<T> ReadTower(const std::string& file, TowerType type, const TextOfKey& text, size_t rows = kRows) {
    Draft<T> list = ReadChecked("TowerDataLoader/" + file, ReadEach<T>, rows);
    for (size_t i = 0; i < list.size(); ++i) {
        T& tower = *list[i];
        tower.id = int(type);
        tower.myName = text("tower/tower_name_" + std::to_string(int(type)) + "_" + std::to_string(i));
        if (type == TowerType::ElfBarrack) continue;
        tower.level = int(std::min(i, kLevels - 1));
        if (i >= kLevels && i < kRows) tower.branch = int(i + 1 - kLevels);
    }
    return list;
}

void LoadTowers(DesignTables& tables, const TextOfKey& text) {
    const auto upgrade = [&]<class T>(std::shared_ptr<const T>& field, LocalDataType type, TowerType line) {
        field = tables.GetLocalData<T>(type, int(line));
    };
    const auto load = [&]<class T>(Draft<T> list, TowerType type, LocalDataType key) {
        for (const auto& tower : list) {
            upgrade(tower->upgradeUnitData, LocalDataType::TowerUpgrade, type);
            upgrade(tower->purpleData, LocalDataType::UpgradeStarPurple, type);
        }
        tables.SetLocalData(list, key);
    };
    load(ReadTower<ArcherTowerData>("archerTower", TowerType::Archer, text), TowerType::Archer, LocalDataType::Archer);
    load(ReadTower<BarrackTowerData>("barrackTower", TowerType::Barrack, text), TowerType::Barrack,
         LocalDataType::Barrack);
    load(ReadTower<MageTowerData>("mageTower", TowerType::Mage, text), TowerType::Mage, LocalDataType::Mage);
    load(ReadTower<GolemTowerData>("golemTower", TowerType::Golem, text), TowerType::Golem, LocalDataType::Golem);

    auto elves = ReadTower<ElfSentinelTowerData>("elfBarrackTower", TowerType::ElfBarrack, text, 1);
    for (const auto& tower : elves) {
        upgrade(tower->archerData, LocalDataType::TowerUpgrade, TowerType::Archer);
        upgrade(tower->archerPurpleData, LocalDataType::UpgradeStarPurple, TowerType::Archer);
    }
    load(elves, TowerType::Barrack, LocalDataType::ElfBarrack);

    ConfigGuide& guide = tables.configGuide;
    guide.maxNumberArcherTower = tables.RowCount(LocalDataType::Archer);
    guide.maxNumberBarrackTower = tables.RowCount(LocalDataType::Barrack);
    guide.maxNumberMageTower = tables.RowCount(LocalDataType::Mage);
    guide.maxNumberGolemTower = tables.RowCount(LocalDataType::Golem);
    guide.maxNumberTower =
        guide.maxNumberArcherTower + guide.maxNumberBarrackTower + guide.maxNumberMageTower + guide.maxNumberGolemTower;
}
