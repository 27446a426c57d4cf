#include "trial_hero_data.h"

#include "design/table.h"

void TrialHeroData::ParseData(const Row& row) {
    BaseItemData::ParseData(row);
    row.Read("item_id", itemId);
    row.Read("hero_id", heroId);
    row.Read("condition_type", conditionType);
    row.Read("condition_value", conditionValue);
    row.Read("map_id", mapId);
    row.Read("map_data_id", mapDataId);
}

void TrialHeroData::AddData(const Row& row) {
    RewardItemData reward;
    static_cast<BaseItemData&>(reward).ParseData(row);
    listRewards.push_back(reward);
}
