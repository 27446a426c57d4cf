#pragma once
#include "design/goods/shop_item_data.h"

// A present for each of thirty days, bought in one go. A day on which the player takes nothing is not lost.
class Invest {
public:
    static std::shared_ptr<const ShopItemData> Offer();
    static std::vector<BaseItem> DailyGifts();  // one a day
    static int DaysLeft();
    static int DaysTaken();  // of those that he pays for now
    static bool CanBuy();
    static bool CanReceive();
    static void Receive();  // gives today's present and shows it
};
