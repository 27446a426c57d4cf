#pragma once
#include "base/types/vip_buff_type.h"
#include "gifts.h"

// Something for sale: what it is (the base), and what it costs. With a product id it is sold for money, else for
// currencyPrice of the currency currency.
class ShopItemData : public BaseItemData {
public:
    float price = 0, previousPrice = 0;
    std::string productID;
    int previousQuantity = 0;  // nobody goes by it
    float vipPoint = 0;
    int unlockPrice = 0;                 // of the first land mine; a purple tower that has one is still to come
    bool isChampion = false;             // offered by the world map, on no shelf: see ChampionPacks
    int dailyLimit = 0, totalLimit = 0;  // 0: no limit; with PurchaseCounts: not one
    long long timeResetNextBuy = 0;      // each table's own: days, seconds, the day from which it is sold
    int dayNumberReceive = 0;
    ::ItemType currency = ::ItemType::Gem;
    int currencyPrice = 0;
    int imageId = 0, order = 0;

    void ParseData(const Row& row) override;

    BaseItem GetGiftItem() const { return BaseItem(*this); }
    virtual Gifts GetGifts() const;
    BaseItem GetCurrencyPrice() const { return {0, currencyPrice, int(currency)}; }
    std::shared_ptr<BaseItem> GetVipPoint() const;  // that come with it, or none
    // With the bonus that VIP levels and first purchases add.
    BaseItem GetGiftWithBonus(const std::vector<VipBuffType>& buffs) const;

    bool IsFree() const { return productID.empty() && currencyPrice < 1; }
    // However much of it he has. Heroes and purple towers are sold for money, too; `alone`: only what is not.
    bool IsForCurrency(bool onlyCurrency) const { return currencyPrice > 0 && (!onlyCurrency || productID.empty()); }
    bool IsSoldForMoney() const { return !productID.empty(); }  // sold for money, even where there is no store
    float GetDiscountFactor() const { return price > 0 ? previousPrice / price : 1; }
    int GetDiscountPercent() const;
    virtual float MoneyPrice() const { return price; }
    std::string GetLocalPrice() const;          // as the store shows it in this country; else in dollars
    std::string GetPreviousLocalPrice() const;  // before the discount

    // For a store to set: the price of a product as this country sees it; empty when it does not know.
    static inline std::function<std::string(const std::string& productID)> findLocalPrice;
};

using ShopGemItemData = ShopItemData;

// Heroes and purple towers.
class ShopUnlockHeroItemData : public ShopItemData {
public:
    float purchasePrice = 0;  // in money
    int mapUnlockId = 0;      // that must have been passed; below 1: none
    void ParseData(const Row& row) override;
    float MoneyPrice() const override { return purchasePrice; }
    bool IsReleased() const { return unlockPrice < 1; }  // a tower; others are still to come
};

// Some of one currency for several things.
class ShopExchangeItemData : public BaseItemData {
public:
    Rows<BaseItemData> gifts;
    ::ItemType currency = ::ItemType::Gem;
    int currencyPrice = 0, totalLimit = 0;
    void ParseData(const Row& row) override;
    void AddData(const Row& row) override;
    Gifts GetGifts() const;
};

// A day of an investment that pays back in daily parts.
class InvestItemData : public BaseItemData {
public:
    std::vector<RewardItemData> gifts;
    void AddData(const Row& row) override;
};
