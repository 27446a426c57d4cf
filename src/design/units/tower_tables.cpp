#include "tower_tables.h"

#include "design/loaders.h"
#include "design/upgrades/upgrade_tables.h"

static constexpr size_t kLevels = 4, kRows = 6;  // two rows are other branches of the last level

template<class T>
static MutableRows<T> ReadTower(const DesignTable<T>& table, TowerType type, const TextLookup& text,
                                size_t rows = kRows) {
    MutableRows<T> list = ReadChecked(table.file, ReadEach<T>, rows);
    for (size_t i = 0; i < list.size(); ++i) {
        T& tower = *list[i];
        tower.id = int(type);
        tower.displayName = text("tower/tower_name_" + std::to_string(int(type)) + "_" + std::to_string(i));
        if (type == TowerType::ElfBarrack) continue;
        tower.level = int(std::min(i, kLevels - 1));
        if (i >= kLevels && i < kRows) tower.branch = int(i + 1 - kLevels);
    }
    return list;
}

void LoadTowers(DesignTables& tables, const TextLookup& text) {
    const auto load = [&]<class T>(const DesignTable<T>& table, const MutableRows<T>& list, TowerType upgradeType) {
        for (const auto& tower : list) {
            Tables::silverUpgrades.Read(tables, int(upgradeType), tower->upgradeUnitData);
            Tables::purpleUpgrades.Read(tables, int(upgradeType), tower->purpleData);
        }
        table.SetRows(tables, {list.begin(), list.end()});
        return int(list.size());
    };
    const auto read = [&]<class T>(const DesignTable<T>& table, TowerType type) {
        return load(table, ReadTower(table, type, text), type);
    };
    ConfigCodex& codex = tables.configCodex;
    codex.archerTowerCount = read(Tables::archers, TowerType::Archer);
    codex.barrackTowerCount = read(Tables::barracks, TowerType::Barrack);
    codex.mageTowerCount = read(Tables::mages, TowerType::Mage);
    codex.golemTowerCount = read(Tables::golems, TowerType::Golem);
    codex.towerCount = codex.archerTowerCount + codex.barrackTowerCount + codex.mageTowerCount + codex.golemTowerCount;

    const auto elves = ReadTower(Tables::elfSentinels, TowerType::ElfBarrack, text, 1);
    for (const auto& tower : elves) {
        Tables::silverUpgrades.Read(tables, int(TowerType::Archer), tower->archerData);
        Tables::purpleUpgrades.Read(tables, int(TowerType::Archer), tower->archerPurpleData);
    }
    load(Tables::elfSentinels, elves, TowerType::Barrack);
}
