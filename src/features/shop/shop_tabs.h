#pragma once
#include "design/goods/shop_item_data.h"

// The tabs of the shop. Whoever sends players to one of them names it by this number.
enum class ShopTab { GEMS, CRYSTALS, RUNES, DAILY, WEEKLY, ITEMS, PACKS, ANCIENT_COINS, TOWERS };

// The goods on a tab, as they are shown to this player.
Rows<ShopItemData> GoodsOn(ShopTab tab);
int CountFreeOn(ShopTab tab);            // that he can take now; rune chests count theirs themselves
int64_t SecondsToNewGoods(ShopTab tab);  // until what he has bought is there again; 0 where it is gone for good
std::string NameOf(ShopTab tab, const ShopItemData& row);
