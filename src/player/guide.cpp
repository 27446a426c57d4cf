#include "guide.h"

#include "base/types/item_type.h"
#include "design/config_statics.h"
#include "design/game_tables.h"
#include "profile.h"
#include "progress.h"

void Guide::InitData() {
    const ConfigGuide& config = GameTables::Instance().configGuide;
    enemies.clear();
    for (int id = 0; id < config.maxNumberEnemy; ++id) enemies.emplace_back(id, 0, int(ItemType::Enemy));

    towers.clear();
    const auto add = [&](TowerType line, int count) {
        for (int i = 0; i < count; ++i) {
            const int key = ConfigStatics::GetTowerIdUnlock(line, i);
            towers.emplace(key, UnitItem(key, 0, int(ItemType::Tower)));
        }
    };
    add(TowerType::Archer, config.maxNumberArcherTower);
    add(TowerType::Barrack, config.maxNumberBarrackTower);
    add(TowerType::Mage, config.maxNumberMageTower);
    add(TowerType::Golem, config.maxNumberGolemTower);
    UnlockFirst();
}

void Guide::UnlockFirst() {
    if (!enemies.empty()) enemies[0].unlock = std::max(enemies[0].unlock, 1);
    if (const auto tower = towers.find(0); tower != towers.end())
        tower->second.unlock = std::max(tower->second.unlock, 1);
}

void Guide::InsertData(Record* stored) {
    const auto* guide = dynamic_cast<Guide*>(stored);
    if (!guide) return;
    InsertEach(enemies, guide->enemies);
    for (auto& [key, tower] : towers)
        if (const auto found = guide->towers.find(key); found != guide->towers.end()) tower.InsertData(&found->second);
}

void Guide::RefreshData() {
    UnlockFirst();
    UnlockEnemiesOfWonMaps();
    SaveSoon();
}

bool Guide::CheckUnlockEnemy(int id) const {
    return id >= 0 && size_t(id) < enemies.size() && enemies[size_t(id)].IsUnlock();
}

bool Guide::CheckUnlockTower(int towerType, int towerId) const {
    const auto tower = towers.find(ConfigStatics::GetTowerIdUnlock(TowerType(towerType), towerId));
    return tower != towers.end() && tower->second.IsUnlock();
}

void Guide::UnlockEnemiesOfWonMaps() {
    const auto& enemyInMap = GameTables::Instance().enemyInMap;
    const int last = Profile<Progress>().LastWonMap();
    for (int map = 0; map <= last; ++map) {
        if (size_t(map) >= enemyInMap.size()) {
            LogError("[UnlockEnemy] map not exist: " + std::to_string(map));
            continue;
        }
        for (const int id : enemyInMap[size_t(map)])
            if (id >= 0 && size_t(id) < enemies.size()) enemies[size_t(id)].unlock = 1;
    }
}

void Guide::UnlockTower(int towerType, int towerId) {
    const auto tower = towers.find(ConfigStatics::GetTowerIdUnlock(TowerType(towerType), towerId));
    if (tower == towers.end() || tower->second.IsUnlock()) return;
    tower->second.unlock = 1;
    SaveSoon();
}

void Guide::UnlockAllEnemy() {
    for (UnitItem& enemy : enemies) enemy.unlock = 1;
}
void Guide::UnlockAllTower() {
    for (auto& [key, tower] : towers) tower.unlock = 1;
}

REGISTER_SECTION(Guide, .cloud = "1", .load = 50, .refresh = 50)
