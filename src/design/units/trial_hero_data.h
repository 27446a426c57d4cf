#pragma once
#include "design/goods/base_item_data.h"

enum class TrialHeroConditionType {
    NOT_BARRACK,
    FULL_LIFE,
    NOT_ARCHER,
    NOT_POWERITEM,
    NOT_GOLEM,
    WITHIN_MINUTE,  // the value is how many
    NOT_MAGE,
    NONE
};

// A battle with a hero whom the player need not own, and what it brings.
class TrialHeroData : public BaseItemData {
public:
    int itemId = 0, heroId = 0;
    int mapId = 0, mapDataId = 0;                                                // the map, and its waves
    TrialHeroConditionType conditionType = TrialHeroConditionType::NOT_BARRACK;  // told, never checked
    int conditionValue = 0;
    std::vector<RewardItemData> listRewards;
    void ParseData(const Row& row) override;
    void AddData(const Row& row) override;
};
