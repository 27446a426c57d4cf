#pragma once
#include "shop_item_data.h"

// A way to summon runes: the first row one, the second several; and what the bag's places cost.
class RuneSummonItemData : public ShopItemData {
public:
    std::vector<float> Rates;                  // percent by star
    RewardItemData ItemChange;                 // pays instead of the price
    RewardItemData ExpandSpent, ExpandReward;  // a larger bag, and by how much
    int expand_increment = 0;                  // what it costs more each time
    RewardItemData ItemUnlockSet3, ItemUnlockSet4, ItemUnlockSet5;
    void ParseData(const Row& row) override;
    // For the next places of a bag that has so many; none when it does not grow.
    std::shared_ptr<RewardItemData> GetExpandSpentItem(int numberLimitBagCurrent) const;
};
