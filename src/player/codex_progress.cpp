#include "codex_progress.h"

#include "base/types/item_type.h"
#include "design/config_statics.h"
#include "design/game_tables.h"
#include "profile.h"
#include "progress.h"

void CodexProgress::InitData() {
    const ConfigCodex& config = GameTables::Instance().configCodex;
    enemies.clear();
    for (int id = 0; id < config.enemyCount; ++id) enemies.emplace_back(id, 0, int(ItemType::Enemy));

    towers.clear();
    const auto add = [&](TowerType line, int count) {
        for (int i = 0; i < count; ++i) {
            const int key = ConfigStatics::CodexTowerKey(line, i);
            towers.emplace(key, CodexEntry(key, 0, int(ItemType::Tower)));
        }
    };
    add(TowerType::Archer, config.archerTowerCount);
    add(TowerType::Barrack, config.barrackTowerCount);
    add(TowerType::Mage, config.mageTowerCount);
    add(TowerType::Golem, config.golemTowerCount);
    UnlockFirstEntries();
}

void CodexProgress::UnlockFirstEntries() {
    if (!enemies.empty()) enemies[0].unlocked = std::max(enemies[0].unlocked, 1);
    if (const auto tower = towers.find(0); tower != towers.end())
        tower->second.unlocked = std::max(tower->second.unlocked, 1);
}

void CodexProgress::ApplyStored(Record* stored) {
    const auto* other = dynamic_cast<CodexProgress*>(stored);
    if (!other) return;
    ApplyStoredEach(enemies, other->enemies);
    for (auto& [key, tower] : towers)
        if (const auto found = other->towers.find(key); found != other->towers.end()) tower.ApplyStored(&found->second);
}

void CodexProgress::RefreshData() {
    UnlockFirstEntries();
    UnlockEnemiesOfWonMaps();
    SaveSoon();
}

void CodexProgress::ClearData() {
    Section::ClearData();
    enemies.clear();
    towers.clear();
}

bool CodexProgress::IsEnemyUnlocked(int id) const {
    return id >= 0 && size_t(id) < enemies.size() && enemies[size_t(id)].IsUnlocked();
}

bool CodexProgress::IsTowerUnlocked(int towerType, int tableRow) const {
    const auto tower = towers.find(ConfigStatics::CodexTowerKey(TowerType(towerType), tableRow));
    return tower != towers.end() && tower->second.IsUnlocked();
}

void CodexProgress::UnlockEnemiesOfWonMaps() {
    const auto& enemyInMap = GameTables::Instance().enemiesByMap;
    const int last = Profile<Progress>().LastWonMap();
    for (int map = 0; map <= last; ++map) {
        if (size_t(map) >= enemyInMap.size()) {
            LogError("[UnlockEnemy] There is no map " + std::to_string(map));
            continue;
        }
        for (const int id : enemyInMap[size_t(map)])
            if (id >= 0 && size_t(id) < enemies.size()) enemies[size_t(id)].unlocked = 1;
    }
}

void CodexProgress::UnlockEnemy(int id) {
    if (id < 0 || size_t(id) >= enemies.size() || enemies[size_t(id)].IsUnlocked()) return;
    enemies[size_t(id)].unlocked = 1;
    SaveSoon();
}

void CodexProgress::UnlockTower(int towerType, int tableRow) {
    const auto tower = towers.find(ConfigStatics::CodexTowerKey(TowerType(towerType), tableRow));
    if (tower == towers.end() || tower->second.IsUnlocked()) return;
    tower->second.unlocked = 1;
    SaveSoon();
}

void CodexProgress::UnlockAllEnemies() {
    for (CodexEntry& enemy : enemies) enemy.unlocked = 1;
}
void CodexProgress::UnlockAllTowers() {
    for (auto& [key, tower] : towers) tower.unlocked = 1;
}

REGISTER_SECTION(CodexProgress, .cloud = "1", .load = 50, .refresh = 50)
