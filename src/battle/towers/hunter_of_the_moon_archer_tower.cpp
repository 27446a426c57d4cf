#include "hunter_of_the_moon_archer_tower.h"

#include "base/types/tower_type.h"
#include "battle/battle_events.h"
#include "hunter_moon_archer.h"
#include "tower_spawner.h"

REGISTER_COMPONENT(HunterOfTheMoonArcherTower)

constexpr float kCountDelay = 0.1f;  // the SellTower event comes before the tower is removed

void HunterOfTheMoonArcherTower::InitTower(TowerSlot* slot) {
    ArcherTower::InitTower(slot);
    for (size_t i = 0; i < myArchers.size(); ++i)
        if (auto* hunter = myArchers[i]->As<HunterMoonArcher>()) hunter->archerIndex = int(i);
    Invoke<&HunterOfTheMoonArcherTower::CountOtherArcherTowers>(kCountDelay);
    BattleEvents::NewTowerBuilt.Add<&HunterOfTheMoonArcherTower::HandleTowersChanged>(this);
    BattleEvents::SellTower.Add<&HunterOfTheMoonArcherTower::HandleTowersChanged>(this);
}

void HunterOfTheMoonArcherTower::OnDisable() {
    ArcherTower::OnDisable();
    BattleEvents::NewTowerBuilt.Remove<&HunterOfTheMoonArcherTower::HandleTowersChanged>(this);
    BattleEvents::SellTower.Remove<&HunterOfTheMoonArcherTower::HandleTowersChanged>(this);
}

void HunterOfTheMoonArcherTower::HandleTowersChanged(BaseTower* tower) {
    if (TowerType(tower->id) == TowerType::Archer)
        Invoke<&HunterOfTheMoonArcherTower::CountOtherArcherTowers>(kCountDelay);
}

void HunterOfTheMoonArcherTower::CountOtherArcherTowers() {
    otherArcherTowerCount = int(std::ranges::count_if(TowerSpawner::ActiveTowers(), [this](const BaseTower* tower) {
        return tower != this && TowerType(tower->id) == TowerType::Archer;
    }));
}

BaseUnit* HunterOfTheMoonArcherTower::FindSecondEnemy() const {
    for (BaseUnit* enemy : myRange->units)
        if (enemy && enemy != target.Get() && !enemy->isDead) return enemy;
    return target;
}

void HunterOfTheMoonArcherTower::BeginAttack() {
    if (mySkills.size() < 2 || !mySkills[1].IsUnlocked()) return ArcherTower::BeginAttack();
    for (size_t i = 0; i < myArchers.size(); ++i)
        myArchers[i]->BeginAttack(i == 0 ? *target : *FindSecondEnemy(), attackInterval);
}
