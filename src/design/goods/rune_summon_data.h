#pragma once
#include "shop_item_data.h"

// A way to summon runes: the first row one, the second several; and what the bag's places cost.
class RuneSummonItemData : public ShopItemData {
public:
    std::vector<float> rates;                      // percent by star
    RewardItemData alternativePrice;               // pays instead of the price
    RewardItemData expansionPrice, expansionSize;  // a larger bag, and by how much
    int expansionPriceIncrement = 0;               // what it costs more each time
    RewardItemData itemUnlockSet3, itemUnlockSet4, itemUnlockSet5;
    void ParseData(const Row& row) override;
    int DrawStar() const;  // the last rate belongs to the highest star that this build allows
    // For the next places of a bag that has so many, as a loss: below 0. None when it does not grow.
    std::shared_ptr<RewardItemData> GetExpansionPrice(int bagSize) const;
};
