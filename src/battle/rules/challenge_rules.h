#pragma once
#include "base/singleton.h"
#include "base/types/game_mode.h"
#include "design/maps/challenge_data.h"

class BaseTower;
class BaseUnit;

// Counts what the player uses in a challenge. Each broken rule costs a star.
class ChallengeRules : public Singleton<ChallengeRules> {
public:
    void Init(GameMode mode);   // call it before each battle, in all modes
    BattleUsage Usage() const;  // so far
    int CountStars(bool isVictory) const;

private:
    void HandleNewTowerBuilt(BaseTower* tower) { Count(tower, 1); }
    void HandleUpgradeTower(BaseTower* tower) { Count(tower, -1); }  // NewTowerBuilt counts the upgraded tower
    void Count(const BaseTower* tower, int number);
    void HandleUseItem(int, int) { ++m_usage.powerUp; }
    void HandleNewHeroSpawned(BaseUnit*) { ++m_usage.heroUse; }
    BattleUsage m_usage;
};
