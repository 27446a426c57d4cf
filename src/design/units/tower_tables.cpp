#include "tower_tables.h"

#include "design/loaders.h"
#include "design/upgrades/upgrade_tables.h"

static constexpr size_t kLevels = 4, kRows = 6;  // the last level has two more branches

template<class T>
static Draft<T> ReadTower(const DesignTable<T>& table, TowerType type, const TextOfKey& text, size_t rows = kRows) {
    Draft<T> list = ReadChecked(table.file, ReadEach<T>, rows);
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
    const auto load = [&]<class T>(const DesignTable<T>& table, const Draft<T>& list, TowerType line) {
        for (const auto& tower : list) {
            Tables::upgrades.Read(tables, int(line), tower->upgradeUnitData);
            Tables::violetUpgrades.Read(tables, int(line), tower->purpleData);
        }
        table.Put(tables, {list.begin(), list.end()});
        return int(list.size());
    };
    const auto read = [&]<class T>(const DesignTable<T>& table, TowerType line) {
        return load(table, ReadTower(table, line, text), line);
    };
    ConfigGuide& guide = tables.configGuide;
    guide.maxNumberArcherTower = read(Tables::archers, TowerType::Archer);
    guide.maxNumberBarrackTower = read(Tables::barracks, TowerType::Barrack);
    guide.maxNumberMageTower = read(Tables::mages, TowerType::Mage);
    guide.maxNumberGolemTower = read(Tables::golems, TowerType::Golem);
    guide.maxNumberTower =
        guide.maxNumberArcherTower + guide.maxNumberBarrackTower + guide.maxNumberMageTower + guide.maxNumberGolemTower;

    const auto elves = ReadTower(Tables::elfSentinels, TowerType::ElfBarrack, text, 1);
    for (const auto& tower : elves) {
        Tables::upgrades.Read(tables, int(TowerType::Archer), tower->archerData);
        Tables::violetUpgrades.Read(tables, int(TowerType::Archer), tower->archerPurpleData);
    }
    load(Tables::elfSentinels, elves, TowerType::Barrack);
}
