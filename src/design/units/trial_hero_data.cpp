#include "trial_hero_data.h"

#include "design/table.h"

void TrialHeroData::ParseData(const Row& row) {
    BaseItemData::ParseData(row);
    row.Read("item_id", itemId);
    heroId = row.ReadRequired<int>("hero_id");
    conditionType = row.ReadRequired<TrialHeroConditionType>("condition_type");
    conditionValue = row.ReadRequired<int>("condition_value");
    mapId = row.ReadRequired<int>("map_id");
    mapDataId = row.ReadRequired<int>("map_data_id");
}

void TrialHeroData::AddData(const Row& row) {
    RewardItemData reward;
    static_cast<BaseItemData&>(reward).ParseData(row);
    listRewards.push_back(reward);
}
