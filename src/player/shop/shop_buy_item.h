#pragma once
#include "design/goods/base_item.h"

// Goods of which there are only some: how many the player has bought, and when there are more.
class ShopBuyItem : public BaseItem {
public:
    int64_t TimeNextBuy = 0;
    using BaseItem::BaseItem;
    void DescribeSaved(SavedFields& saved) override { BaseItem::DescribeSaved(saved), saved("10", TimeNextBuy); }
};
