#include "hunter_of_the_moon_archer_tower.h"

#include "base/types/tower_type.h"
#include "battle/battle_news.h"
#include "hunter_moon_archer.h"
#include "tower_spawner.h"

REGISTER_COMPONENT(HunterOfTheMoonArcherTower)

constexpr float kUntilTheyHaveGone = 0.1f;  // a sale is announced before it

void HunterOfTheMoonArcherTower::InitTower(TowerPointController* point) {
    ArcherTower::InitTower(point);
    for (size_t i = 0; i < myArchers.size(); ++i)
        if (auto* hunter = myArchers[i]->As<HunterMoonArcher>()) hunter->archerIndex = int(i);
    Invoke<&HunterOfTheMoonArcherTower::UpdateNumberArcherActive>(kUntilTheyHaveGone);
    BattleNews::NewTowerBuilt.Add<&HunterOfTheMoonArcherTower::HandleTowersChanged>(this);
    BattleNews::SellTower.Add<&HunterOfTheMoonArcherTower::HandleTowersChanged>(this);
}

void HunterOfTheMoonArcherTower::OnDisable() {
    ArcherTower::OnDisable();
    BattleNews::NewTowerBuilt.Remove<&HunterOfTheMoonArcherTower::HandleTowersChanged>(this);
    BattleNews::SellTower.Remove<&HunterOfTheMoonArcherTower::HandleTowersChanged>(this);
}

void HunterOfTheMoonArcherTower::HandleTowersChanged(BaseTower* tower) {
    if (TowerType(tower->id) == TowerType::Archer)
        Invoke<&HunterOfTheMoonArcherTower::UpdateNumberArcherActive>(kUntilTheyHaveGone);
}

void HunterOfTheMoonArcherTower::UpdateNumberArcherActive() {
    numberTowerArcherActive = int(std::ranges::count_if(TowerSpawner::TowersActive(), [this](const BaseTower* tower) {
        return tower != this && TowerType(tower->id) == TowerType::Archer;
    }));
}

BaseUnit* HunterOfTheMoonArcherTower::FindSecondEnemy() const {
    for (BaseUnit* enemy : myRange->list)
        if (enemy && enemy != target.Get() && !enemy->isDead) return enemy;
    return target;
}

void HunterOfTheMoonArcherTower::BeginAttack() {
    if (mySkills.size() < 2 || !mySkills[1].IsLearnt()) return ArcherTower::BeginAttack();
    for (size_t i = 0; i < myArchers.size(); ++i)
        myArchers[i]->BeginAttack(i == 0 ? *target : *FindSecondEnemy(), attackSpeed);
}
