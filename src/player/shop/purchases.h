#pragma once
#include "design/goods/shop_item_data.h"

#include <functional>

// The one road for buying with money, open to other prices, too: look what is bought, refuse what cannot be given, keep
// the goods with the order, pay, give, tell. Kinds of offers join by PurchaseHandler.
class Purchases {
public:
    // With what the player got; false, with nothing taken, when he did not buy. He may leave before he has chosen what
    // he gets: then nobody is called.
    using Callback = std::function<void(bool isBought, const Gifts& gifts)>;
    static void Buy(const std::shared_ptr<const ShopItemData>& row, Callback callback);
    // For a screen, or a part of one, that shows what he got. When it has gone by then, the goods have Arrived.
    template<class T, class F>
    static Callback IfBought(T* buyer, F show) {
        return [ref = Engine::Ref<T>(buyer), show](bool isBought, const Gifts& gifts) {
            if (!isBought) return;
            ref ? show(gifts) : GoodsReceived.RaiseGuarded(gifts);
        };
    }

    static Gifts GiveForVideo(const ShopItemData& row);  // counted as bought, also when its sale is over by then

    static inline Engine::Event<const ShopItemData&> Paid;    // with money, and the goods are there
    static inline Engine::Event<const Gifts&> GoodsReceived;  // when nobody waits for them any more

    static Gifts GiftsOf(const ShopItemData& row);
    static BaseItem PriceOf(const ShopItemData& row);  // in the game's currencies
    static bool CanBuy(const ShopItemData& row);       // false also for what costs money where nothing is sold for it
};
