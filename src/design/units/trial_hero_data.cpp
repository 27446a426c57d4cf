#include "trial_hero_data.h"

#include "design/table.h"

void TrialHeroData::ParseData(const Row& row) {
    BaseItemData::ParseData(row);
    row.Read("item_id", itemId);
    heroId = row.ReadRequired<int>("hero_id");
    conditionType = row.ReadRequired<TrialHeroConditionType>("condition_type");
    if (conditionType < TrialHeroConditionType::NOT_BARRACK || conditionType > TrialHeroConditionType::NONE)
        row.ThrowError("condition_type", "a number of TrialHeroConditionType");
    conditionValue = row.ReadRequired<int>("condition_value");
    mapId = row.ReadRequired<int>("map_id");
    mapDataId = row.ReadRequired<int>("map_data_id");
}

void TrialHeroData::AddData(const Row& row) {
    RewardItemData reward;
    static_cast<BaseItemData&>(reward).ParseData(row);
    listRewards.push_back(reward);
}
