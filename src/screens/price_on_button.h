#pragma once
#include "design/goods/base_item.h"
#include "engine/engine.h"

class ShopItemData;

// Shows the price on a button made from the template UI/PriceButton, or the button's own text if the price is 0.
struct PriceOnButton {
    static void Show(Node& button, const ShopItemData& row);  // in money, in a currency, or "free"
    static void Show(Node& button, const BaseItem& price);
    static void Show(Node& button, const std::string& icon, const std::string& words);
    static void ShowWaitTime(Node& button, int64_t seconds);  // a countdown until the item is available again
};
