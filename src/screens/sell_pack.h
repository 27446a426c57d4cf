#pragma once
#include "player/shop/purchases.h"

class Screen;

// Sells a pack on its own popup, which goes when it is bought, and then shows what he got.
void SellPack(Screen& offer, const std::shared_ptr<const ShopItemData>& pack, std::function<void()> onGiftsClosed = {});
