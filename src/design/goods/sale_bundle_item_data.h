#pragma once
#include "shop_item_data.h"

enum class SaleBundleConditionType {
    PassMap,
    HeroOwner,
    RequireVip,
    AnyTime,
    NormalStar,
    NightmareStar,
    ChallengeStar,
    None
};

// What a player must have before a bundle is sold to him. He may see it sooner, and read what is missing.
class SaleBundleConditionData : public BaseItemData {
public:
    SaleBundleConditionType conditionType = SaleBundleConditionType::PassMap;
    int conditionValue = 0;
    void ParseData(const Row& row) override;
    bool IsMet() const;
    std::string GetConditionDetails() const;  // as players read it; empty for kinds that are not shown
};

// Several things for one price: a line of the table each, the bundle's own columns on the first.
class SaleBundleItemData : public ShopItemData {
public:
    Rows<ShopItemData> itemList;
    Rows<SaleBundleConditionData> conditions;
    void AddData(const Row& row) override;

    Gifts GetGifts() const override;

    int ItemCount() const { return int(itemList.size()); }
    std::shared_ptr<const ShopItemData> GetItem(int index) const;  // or none
    Rows<ShopItemData> GetHeroes() const;
    std::vector<int> FindIndexByType(::ItemType type) const;

    bool HasMetConditions() const;  // all of them
    std::shared_ptr<const SaleBundleConditionData> GetCondition(SaleBundleConditionType type) const;
    std::string GetAllConditionDetails() const;  // a line each
};

// One that offers several gifts of which the player may take some. What he has already is left out.
class CustomBundleItemData : public SaleBundleItemData {
public:
    std::string bundleName;
    int profit = 0, selectLimit = 0;
    void ParseData(const Row& row) override;
    Gifts GetGifts() const override;
};
using ShopBundleItemData = CustomBundleItemData;

class ThreeCardsPackData : public SaleBundleItemData {
public:
    int discount = 0;  // as shown
    int selectLimit = 0;
    void ParseData(const Row& row) override;
    Gifts GetGifts() const override;
};

class UnlockHeroSkinItemData : public SaleBundleItemData {
public:
    bool isLocked = false;                // not for sale now
    std::vector<int> exclusiveEventType;  // EventTypes that give it
    void ParseData(const Row& row) override;
};

// Bundles in which a place stands for what the player chose before he bought. Who keeps the choice registers the type.
class SaleBundleSpecialItemData : public SaleBundleItemData {
public:
    Gifts GetGifts() const override;
};

class SaleBundleStarterPackItemData : public SaleBundleItemData {
public:
    int profit = 0;
    void ParseData(const Row& row) override;
};

class TavishBlessingBundleItem : public SaleBundleItemData {
public:
    int discount = 0;  // as shown
    void ParseData(const Row& row) override;
};

class SaleBundleCrystalMineRushItemData : public SaleBundleItemData {
public:
    int rushLevel = 0;  // of the mine
    void ParseData(const Row& row) override;
};

enum class TriggerBundleType {
    GetRune5Star = 1,
    FirstHeroReachLevel12 = 2,
    FirstEnhanceRune5StarToLevel10 = 3,
    EnhanceFailed5TimesInARow = 4,
    PassMap30AndNotIap = 5,
    GetNewHero = 6,  // opens nothing yet
};
class FlashSaleConditionItemData : public SaleBundleItemData {
public:
    std::string bundleName;
    int profit = 0;
    ::TriggerBundleType triggerBundleType = {};
    void ParseData(const Row& row) override;
};
