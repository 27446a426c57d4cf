#include "trial_hero_data.h"

#include "design/table.h"

void TrialHeroData::ParseData(const Row& row) {
    BaseItemData::ParseData(row);
    row.Read("item_id", itemId);
    row.Read("hero_id", HeroId);
    row.Read("condition_type", ConditionType);
    row.Read("condition_value", ConditionValue);
    row.Read("map_id", MapId);
    row.Read("map_data_id", MapDataId);
}

void TrialHeroData::AddData(const Row& row) {
    RewardItemData reward;
    static_cast<BaseItemData&>(reward).ParseData(row);
    ListRewards.push_back(reward);
}
