#pragma once
#include "base/types/vip_buff_type.h"
#include "gifts.h"

// An item for sale and its price. With a product id it is sold for money, otherwise for `currencyPrice` units of
// `currency`.
class ShopItemData : public BaseItemData {
public:
    float price = 0, previousPrice = 0;
    std::string productID;
    int previousQuantity = 0;  // unused
    float vipPoint = 0;
    int unlockPrice = 0;                 // price of the first land mine; above 0 for purple towers not released yet
    bool isChampion = false;             // offered on the world map instead of in the shop, see ChampionPacks
    int dailyLimit = 0, totalLimit = 0;  // the selling feature decides whether 0 means "no limit" or "not for sale"
    long long timeResetNextBuy = 0;      // depends on the table: days, seconds, first day of sale, lanterns in a row
    int cardDays = 0;                    // the number of days on which a monthly card gives gifts
    ::ItemType currency = ::ItemType::Gem;
    int currencyPrice = 0;
    int imageId = 0, order = 0;

    void ParseData(const Row& row) override;

    BaseItem GetGiftItem() const { return BaseItem(*this); }
    virtual Gifts GetGifts() const;
    BaseItem GetCurrencyPrice() const { return {0, currencyPrice, int(currency)}; }
    std::shared_ptr<BaseItem> GetVipPoint() const;  // the included VIP points, or null
    // Returns the item with a quantity that includes these bonuses. Exactly one of them must depend on the VIP level:
    // only the value of such a bonus includes the item's own quantity.
    BaseItem GetGiftWithBonus(const std::vector<VipBuffType>& buffs) const;

    bool IsFree() const { return productID.empty() && currencyPrice < 1; }
    // Heroes and purple towers can be sold for both currency and money. `onlyCurrency` excludes these.
    bool IsForCurrency(bool onlyCurrency) const { return currencyPrice > 0 && (!onlyCurrency || productID.empty()); }
    bool IsSoldForMoney() const { return !productID.empty(); }  // true even if there is no store
    float PreviousPriceRatio() const { return price > 0 ? previousPrice / price : 1; }
    int GetDiscountPercent() const;
    virtual float MoneyPrice() const { return price; }
    std::string GetLocalPrice() const;          // in the player's currency if the store knows it, else in dollars
    std::string GetPreviousLocalPrice() const;  // before the discount

    // Set by the store. Returns the price of a product in the player's currency, or an empty text if unknown.
    static inline std::function<std::string(const std::string& productID)> findLocalPrice;
};

// A hero or a purple tower for sale.
class ShopUnlockHeroItemData : public ShopItemData {
public:
    float purchasePrice = 0;  // in money
    int mapUnlockId = 0;      // map that must be won first; below 1: none
    void ParseData(const Row& row) override;
    float MoneyPrice() const override { return purchasePrice; }
    bool IsReleased() const { return unlockPrice < 1; }  // only purple towers can be unreleased
};

// Exchanges a currency for several items.
class ShopExchangeItemData : public BaseItemData {
public:
    Rows<BaseItemData> gifts;
    ::ItemType currency = ::ItemType::Gem;
    int currencyPrice = 0, totalLimit = 0;
    void ParseData(const Row& row) override;
    void AddData(const Row& row) override;
    Gifts GetGifts() const;
};
