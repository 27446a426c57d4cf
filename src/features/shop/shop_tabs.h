#pragma once
#include "design/goods/shop_item_data.h"

// The tabs of the shop. Content and links use these numbers.
enum class ShopTab { GEMS, CRYSTALS, RUNES, DAILY, WEEKLY, ITEMS, PACKS, ANCIENT_COINS, TOWERS };

// The goods that a tab shows to the player.
Rows<ShopItemData> GoodsOn(ShopTab tab);
int CountFreeOn(ShopTab tab);            // goods to take now for free or for a video, except rune chests
int64_t SecondsToNewGoods(ShopTab tab);  // until sold-out goods return; 0 if they never do
std::string NameOf(ShopTab tab, const ShopItemData& row);
