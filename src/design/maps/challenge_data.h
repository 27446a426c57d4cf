#pragma once
#include "design/goods/base_item_data.h"

// The first six conditions allow at most conditionValue towers of one type, power items or heroes. HEART demands at
// least as many lives at the end. The ONLY_ conditions forbid all other types of towers.
enum class ChallengeConditionType {
    BARRACK,
    ARCHER,
    GOLEM,
    MAGE,
    POWER_UP,
    HERO_USE,
    HEART,
    ONLY_BARRACK,
    ONLY_ARCHER,
    ONLY_GOLEM,
    ONLY_MAGE,
    NONE
};

// What the player used and kept in a battle, for the conditions of a challenge.
struct BattleUsage {
    int barrack = 0, archer = 0, golem = 0, mage = 0;  // towers built
    int powerUp = 0, heroUse = 0;                      // power items used, and heroes in the battle
    int heart = 0;                                     // lives left
};

struct ChallengeCondition {
    int conditionValue = 0;
    ChallengeConditionType conditionType = ChallengeConditionType::BARRACK;
    bool IsMet(const BattleUsage& use) const;
};

// The conditions of a map on Hell.
class ChallengeData : public BaseItemData {
public:
    int mapId = 0;
    std::vector<ChallengeCondition> conditions;
    void ParseData(const Row& row) override;
    void AddData(const Row& row) override;
};
