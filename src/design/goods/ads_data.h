#pragma once
#include "base/types/ads_type.h"
#include "shop_item_data.h"

// A power item that a video before a battle may bring.
class ItemDropAdsData : public IParseData {
public:
    int id = 0, quantity = 0;
    std::string itemName;
    float chance = 0;  // 0 to 100
    void ParseData(const Row& row) override;
};

// How many videos a day one place allows.
class AdsLimitData : public ShopItemData {
public:
    AdsPlacementType placement = AdsPlacementType::REWARD_END_GAME;
    int limit = 0;
    void ParseData(const Row& row) override;
};

// A step of the ladder that videos climb.
class RewardVideoData : public RewardItemData {
public:
    std::vector<RewardItemData> gifts;
    int requireNumber = 0;  // nobody goes by it: see ConfigStatics::NUMBER_VIDEO_REQ
    RewardVideoType RewardId() const { return RewardVideoType(id); }
    void ParseData(const Row& row) override;
    void AddData(const Row& row) override;
};
