#pragma once
#include "design/goods/base_item_data.h"

enum class TrialHeroConditionType {
    NOT_BARRACK,
    FULL_LIFE,
    NOT_ARCHER,
    NOT_POWERITEM,
    NOT_GOLEM,
    WITHIN_MINUTE,  // conditionValue is the number of minutes
    NOT_MAGE,
    NONE
};

// A battle with a hero that the player does not need to own, and its rewards.
class TrialHeroData : public BaseItemData {
public:
    int itemId = 0, heroId = 0;
    int mapId = 0, mapDataId = 0;                                                // the map, and its wave table
    TrialHeroConditionType conditionType = TrialHeroConditionType::NOT_BARRACK;  // shown to players, but not enforced
    int conditionValue = 0;
    std::vector<RewardItemData> listRewards;
    void ParseData(const Row& row) override;
    void AddData(const Row& row) override;
};
