#include "event_map_data.h"

#include "design/goods/base_item.h"
#include "design/table.h"

void EventMapRewardData::ParseData(const Row& row) {
    BaseItemData::ParseData(row);
    row.Read("star", starCondition);
}

void EventMapRewardData::AddData(const Row& row) {
    auto reward = std::make_shared<EventMapRewardData>();
    reward->ParseData(row);
    rewards.push_back(reward);
}

std::shared_ptr<BaseItem> EventMapRewardData::GetReward(int star) const {
    return star == starCondition ? std::make_shared<BaseItem>(*this) : nullptr;
}

void EventMapData::ParseData(const Row& row) {
    row.Read("id", id);
    row.Read("map_id", mapId);
}
