#pragma once
#include "design/goods/shop_item_data.h"

// The tabs of the shop. Whoever sends players to one of them names it by this number.
enum class ShopTab { GEMS, CRYSTALS, RUNES, DAILY, WEEKLY, ITEMS, PACKS, ANCIENT_COINS, TOWERS };

// The goods on a tab, as they are shown: what this player can never buy is left out.
Rows<ShopItemData> GoodsOn(ShopTab tab);
std::string NameOf(ShopTab tab, const ShopItemData& row);
