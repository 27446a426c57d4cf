#include "sell_pack.h"

#include "popups.h"
#include "screen.h"

void SellPack(Screen& offer, const std::shared_ptr<const ShopItemData>& pack, std::function<void()> whenRead) {
    Purchases::Buy(pack, Purchases::IfBought(&offer, [&offer, whenRead = std::move(whenRead)](const Gifts& got) {
                       offer.Close();
                       Popups::ShowGifts(got, whenRead);
                   }));
}
