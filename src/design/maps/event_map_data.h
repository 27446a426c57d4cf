#pragma once
#include "design/goods/base_item_data.h"

class BaseItem;

// The rewards for one group of an event's maps: `rewards` has one item for each number of stars.
class EventMapRewardData : public BaseItemData {
public:
    int starCondition = 0;
    Rows<EventMapRewardData> rewards;
    void ParseData(const Row& row) override;
    void AddData(const Row& row) override;
    std::shared_ptr<BaseItem> GetReward(int star) const;  // null if `star` is not starCondition
};

// Assigns a map to the group `id`.
class EventMapData : public IParseData {
public:
    int id = 0, mapId = 0;
    void ParseData(const Row& row) override;
    bool IsMap(int mapId) const { return mapId == this->mapId; }
};
