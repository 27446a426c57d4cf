#pragma once
#include "shop_item_data.h"

// Prices and chances for summoning runes, and prices for a larger bag. The first row summons one rune, the second
// several.
class RuneSummonItemData : public ShopItemData {
public:
    std::vector<float> rates;                                       // percent by star
    RewardItemData alternativePrice;                                // can be paid instead of the normal price
    RewardItemData expansionPrice, expansionSize;                   // price and number of additional bag slots
    int expansionPriceIncrement = 0;                                // added to the price after each expansion
    RewardItemData itemUnlockSet3, itemUnlockSet4, itemUnlockSet5;  // prices of the third to fifth loadout
    void ParseData(const Row& row) override;
    int DrawStar() const;  // the last rate is for the highest star in this build
    // The price of the next expansion for a bag of this size, as a negative quantity. Null if bags cannot grow.
    std::shared_ptr<RewardItemData> GetExpansionPrice(int bagSize) const;
};
