#pragma once
#include "design/goods/base_item_data.h"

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

// What a battle used up.
struct MapDataUse {
    int Barrack = 0, Archer = 0, Golem = 0, Mage = 0;  // towers built
    int PowerUp = 0, HeroUse = 0;
    int Heart = 0;  // lives left
};

struct ChallengeCondition {
    int ConditionValue = 0;
    ChallengeConditionType conditionType = ChallengeConditionType::BARRACK;
    bool IsPass(const MapDataUse& use) const;
};

// The rules of a map on the hardest difficulty.
class ChallengeData : public BaseItemData {
public:
    int MapId = 0;
    std::vector<ChallengeCondition> Conditions;
    void ParseData(const Row& row) override;
    void AddData(const Row& row) override;
};
