#pragma once
#include "shop_item_data.h"

// A bundle of the night market, or one of its rewards.
class BlackMarketItemData : public ShopItemData {
public:
    int itemId = 0, tabIndex = -1;
    std::string tab;             // unused
    std::string recommendation;  // for whom the bundle is good; unused for free ones
    int weight = 0;              // for the random choice of the offers
    int runeStar = 0, runeLevel = 0;
    Rows<BlackMarketItemData> rewardItems;
    void ParseData(const Row& row) override;
    void AddData(const Row& row) override;  // adds a reward
    Gifts GetGifts() const override;
};
