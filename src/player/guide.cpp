#include "guide.h"

#include "base/types/item_type.h"
#include "base_user.h"
#include "design/base_data.h"
#include "design/config_statics.h"
#include "progress.h"

void Guide::InitData() {
    const ConfigGuide& config = BaseData::Instance().configGuide;
    Enemies.clear();
    for (int id = 0; id < config.MaxNumberEnemy; ++id) Enemies.emplace_back(id, 0, int(ItemType::Enemy));

    Towers.clear();
    const auto add = [&](TowerType line, int count) {
        for (int i = 0; i < count; ++i) {
            const int key = ConfigStatics::GetTowerIdUnlock(line, i);
            Towers.emplace(key, UnitItem(key, 0, int(ItemType::Tower)));
        }
    };
    add(TowerType::Archer, config.MaxNumberArcherTower);
    add(TowerType::Barrack, config.MaxNumberBarrackTower);
    add(TowerType::Mage, config.MaxNumberMageTower);
    add(TowerType::Golem, config.MaxNumberGolemTower);
    UnlockFirst();
}

void Guide::UnlockFirst() {
    if (!Enemies.empty()) Enemies[0].Unlock = std::max(Enemies[0].Unlock, 1);
    if (const auto tower = Towers.find(0); tower != Towers.end())
        tower->second.Unlock = std::max(tower->second.Unlock, 1);
}

void Guide::InsertData(Record* stored) {
    const auto* guide = dynamic_cast<Guide*>(stored);
    if (!guide) return;
    InsertEach(Enemies, guide->Enemies);
    for (auto& [key, tower] : Towers)
        if (const auto found = guide->Towers.find(key); found != guide->Towers.end()) tower.InsertData(&found->second);
}

void Guide::RefreshData() {
    UnlockFirst();
    CheckUnlockEnemy();
    SaveSoon();
}

void Guide::ClearData() {
    Section::ClearData();
    Enemies.clear();
    Towers.clear();
}

bool Guide::CheckUnlockEnemy(int id) const {
    return id >= 0 && size_t(id) < Enemies.size() && Enemies[size_t(id)].IsUnlock();
}

bool Guide::CheckUnlockTower(int towerType, int towerId) const {
    const auto tower = Towers.find(ConfigStatics::GetTowerIdUnlock(TowerType(towerType), towerId));
    return tower != Towers.end() && tower->second.IsUnlock();
}

void Guide::CheckUnlockEnemy() {
    const auto& enemyInMap = BaseData::Instance().enemyInMap;
    const int last = Profile<Progress>().GetMapIdCurrent();
    for (int map = 0; map <= last; ++map) {
        if (size_t(map) >= enemyInMap.size()) {
            LogError("[UnlockEnemy] map not exist: " + std::to_string(map));
            continue;
        }
        for (const int id : enemyInMap[size_t(map)])
            if (id >= 0 && size_t(id) < Enemies.size()) Enemies[size_t(id)].Unlock = 1;
    }
}

void Guide::UnlockTower(int towerType, int towerId) {
    const auto tower = Towers.find(ConfigStatics::GetTowerIdUnlock(TowerType(towerType), towerId));
    if (tower == Towers.end() || tower->second.IsUnlock()) return;
    tower->second.Unlock = 1;
    SaveSoon();
}

void Guide::UnlockAllEnemy() {
    for (UnitItem& enemy : Enemies) enemy.Unlock = 1;
}
void Guide::UnlockAllTower() {
    for (auto& [key, tower] : Towers) tower.Unlock = 1;
}

REGISTER_SECTION(Guide, .cloud = "1", .load = 50, .refresh = 50)
