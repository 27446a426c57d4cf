#pragma once
#include "design/goods/shop_item_data.h"

// A gift for each of thirty days, bought at once. A day on which the player does not take the gift is not lost.
class Invest {
public:
    static std::shared_ptr<const ShopItemData> Offer();
    static std::vector<BaseItem> DailyGifts();  // one for each day
    static int DaysLeft();
    static int DaysTaken();  // of the current thirty days
    static bool CanBuy();
    static bool CanClaim();
    static void Claim();  // gives today's gift and shows it
};
