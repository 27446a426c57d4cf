#pragma once
#include "design/goods/base_item.h"
#include "engine/engine.h"

class ShopItemData;

// What a button made from UI/PriceButton costs. For nothing it shows its label, which says what it does.
struct PriceOnButton {
    static void Show(Node& button, const ShopItemData& row);  // in money or in a currency, or "free"
    static void Show(Node& button, const BaseItem& price);
    static void Show(Node& button, const std::string& icon, const std::string& words);
    static void ShowWaitTime(Node& button, int64_t seconds);  // until there is more of it
};
