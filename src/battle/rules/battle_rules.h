#pragma once
#include "engine/engine.h"

class BaseEnemy;
class BaseSkill;
class BaseTower;
class BaseUnit;

// Applies the rules to a battle's events: changes gold, lives and gems, and decides victory or defeat.
class BattleRules : public Component {
public:
    void AddEventHandlers();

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
