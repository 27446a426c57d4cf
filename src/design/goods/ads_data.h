#pragma once
#include "base/types/ads_type.h"
#include "shop_item_data.h"

// A power item that the player may get for a video before a battle.
class ItemDropAdsData : public IParseData {
public:
    int id = 0, quantity = 0;
    std::string itemName;
    float chance = 0;  // 0 to 100
    void ParseData(const Row& row) override;
};

// The daily limit of videos for one placement.
class AdsLimitData : public ShopItemData {
public:
    AdsPlacementType placement = AdsPlacementType::REWARD_END_GAME;
    int limit = 0;
    void ParseData(const Row& row) override;
};

// A step of the reward ladder for videos.
class RewardVideoData : public RewardItemData {
public:
    std::vector<RewardItemData> gifts;
    int requireNumber = 0;  // unused: ConfigStatics::VIDEOS_PER_STEP applies
    RewardVideoType RewardId() const { return RewardVideoType(id); }
    void ParseData(const Row& row) override;
    void AddData(const Row& row) override;
};
