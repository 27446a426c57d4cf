#pragma once
#include "design/goods/gifts.h"

class ShopItemData;

// Heroes, skins and towers can be had once: whoever has them already must not pay for them again.
bool CanAcquire(const BaseItem& item);
bool CanAcquireAll(const Gifts& items);       // false for none
bool CanAcquireAll(const ShopItemData& row);  // all that is in it
