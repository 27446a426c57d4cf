#pragma once
#include "engine/engine.h"

class BaseEnemy;
class BaseSkill;
class BaseTower;
class BaseUnit;

// What every event of the battle is worth: gold, lives, gems, and when it is won or lost.
class BattleRules : public Component {
public:
    void RegisterEvent();

private:
    void HandleNewEnemySpawned(BaseEnemy* enemy);
    void HandleEnemyEscaped(BaseEnemy* enemy);
    void HandleEnemyKilled(BaseEnemy* enemy, BaseUnit* killer);
    void HandleNewTowerBuilt(BaseTower* tower);
    void HandleSellTower(BaseTower* tower);
    void HandleTowerUpgradeSkill(BaseSkill* skill, int level);
    void RemoveFromCount(const BaseEnemy& enemy);
    bool IsWon() const;
    void DropGems(const BaseEnemy& enemy);
};
