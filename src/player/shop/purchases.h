#pragma once
#include "design/goods/shop_item_data.h"

#include <functional>

// Buys offers, for real money or the game's currencies. Checks the offer, lets the player choose, stores the order,
// takes the payment and gives the goods. Features add types of offers with a PurchaseHandler.
class Purchases {
public:
    // Receives what the player got. `isBought` is false if nothing was bought or taken. Not called if the player leaves
    // before choosing the goods.
    using Callback = std::function<void(bool isBought, const Gifts& gifts)>;
    static void Buy(const std::shared_ptr<const ShopItemData>& row, Callback callback);
    // Returns a callback for a screen that shows the goods. If `buyer` no longer exists by then, it raises
    // GoodsReceived.
    template<class T, class F>
    static Callback IfBought(T* buyer, F show) {
        return [ref = Engine::Ref<T>(buyer), show](bool isBought, const Gifts& gifts) {
            if (!isBought) return;
            ref ? show(gifts) : GoodsReceived.RaiseGuarded(gifts);
        };
    }

    // Gives what the player has paid for in a copy of the game, unless this game contains it. Call if the player keeps
    // this game instead of the copy.
    static void TakeOverPaidGoods(const std::string& copy);

    static Gifts GiveForVideo(const ShopItemData& row);  // for a watched video; counts as a purchase

    static inline Engine::Event<const ShopItemData&> Paid;    // with real money; the goods have been given
    static inline Engine::Event<const Gifts&> GoodsReceived;  // goods that no screen has shown

    static Gifts GiftsOf(const ShopItemData& row);
    static BaseItem PriceOf(const ShopItemData& row);  // in the game's currencies
    static bool CanBuy(const ShopItemData& row);       // false for real money if there is no store
};
