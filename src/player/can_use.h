#pragma once
#include "design/goods/gifts.h"

class ShopItemData;

// Heroes, skins and towers can be had once: whoever has them already must not pay for them again.
bool CanUse(const BaseItem& item);
bool CanUseAll(const Gifts& items);       // false for none
bool CanUseAll(const ShopItemData& row);  // all that is in it
