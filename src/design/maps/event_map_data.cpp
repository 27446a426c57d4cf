#include "event_map_data.h"

#include "design/goods/base_item.h"
#include "design/table.h"

void GiftDropOnMapEventData::ParseData(const Row& row) {
    BaseItemData::ParseData(row);
    row.ReadGiven("star", starCondition);
}

void GiftDropOnMapEventData::AddData(const Row& row) {
    auto reward = std::make_shared<GiftDropOnMapEventData>();
    reward->ParseData(row);
    rewards.push_back(reward);
}

std::shared_ptr<BaseItem> GiftDropOnMapEventData::GetReward(int star) const {
    return star == starCondition ? std::make_shared<BaseItem>(*this) : nullptr;
}

void GroupIdMapData::ParseData(const Row& row) {
    row.ReadGiven("id", id);
    row.ReadGiven("map_id", mapId);
}
