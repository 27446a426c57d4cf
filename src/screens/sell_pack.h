#pragma once
#include "player/shop/purchases.h"

class Screen;

// Sells a pack from its popup. After the purchase, closes the popup and shows what the player has received.
void SellPack(Screen& offer, const std::shared_ptr<const ShopItemData>& pack, std::function<void()> onGiftsClosed = {});
