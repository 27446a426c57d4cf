#pragma once
#include "design/goods/gifts.h"

class ShopItemData;

// Whether the player can still get an item. False for heroes, skins and towers that the player already owns, to prevent
// paying twice.
bool CanAcquire(const BaseItem& item);
bool CanAcquireAll(const Gifts& items);       // false for an empty list
bool CanAcquireAll(const ShopItemData& row);  // true for a row without items
