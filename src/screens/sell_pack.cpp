#include "sell_pack.h"

#include "popups.h"
#include "screen.h"

void SellPack(Screen& offer, const std::shared_ptr<const ShopItemData>& pack, std::function<void()> onGiftsClosed) {
    Purchases::Buy(pack,
                   Purchases::IfBought(&offer, [&offer, onGiftsClosed = std::move(onGiftsClosed)](const Gifts& gifts) {
                       offer.Close();
                       Popups::ShowGifts(gifts, onGiftsClosed);
                   }));
}
