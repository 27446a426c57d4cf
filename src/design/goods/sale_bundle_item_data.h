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

// A condition for buying a bundle. Players may see the bundle before they meet the condition.
class SaleBundleConditionData : public BaseItemData {
public:
    SaleBundleConditionType conditionType = SaleBundleConditionType::PassMap;
    int conditionValue = 0;
    void ParseData(const Row& row) override;
    bool IsMet() const;
    bool CanBeShown() const;                  // false if the condition can fail, but no text tells players why
    std::string GetConditionDetails() const;  // text for players; empty for conditions that are not shown
};

// Several items for one price. Each line of the table is an item; the first line also has the columns of the bundle.
class SaleBundleItemData : public ShopItemData {
public:
    Rows<ShopItemData> itemList;
    Rows<SaleBundleConditionData> conditions;
    void AddData(const Row& row) override;

    Gifts GetGifts() const override;

    Rows<ShopItemData> ItemsOfType(::ItemType type) const;
    Rows<ShopItemData> GetHeroes() const { return ItemsOfType(::ItemType::Hero); }

    bool HasMetConditions() const;  // true if all conditions are met
    std::shared_ptr<const SaleBundleConditionData> FindCondition(SaleBundleConditionType type) const;
    std::string GetAllConditionDetails() const;  // one condition per line
};

// A bundle from which the player chooses up to selectLimit gifts. Omits unique items that the player owns.
class CustomBundleItemData : public SaleBundleItemData {
public:
    std::string bundleName;
    int profit = 0, selectLimit = 0;  // profit: shown to players as "Extra 50%"
    void ParseData(const Row& row) override;
    Gifts GetGifts() const override;
};

class ThreeCardsPackData : public SaleBundleItemData {
public:
    int discount = 0;  // percentage shown to players; does not change the price
    int selectLimit = 0;
    void ParseData(const Row& row) override;
    Gifts GetGifts() const override;
};

class UnlockHeroSkinItemData : public SaleBundleItemData {
public:
    bool isLocked = false;                // currently not for sale
    std::vector<int> exclusiveEventType;  // EventTypes that offer the skin
    void ParseData(const Row& row) override;
};

// A bundle with a placeholder for an item that the player chooses before buying. The feature that stores the choice
// registers a GiftKind for it.
class SaleBundleSpecialItemData : public SaleBundleItemData {
public:
    Gifts GetGifts() const override;
};

class SaleBundleStarterPackItemData : public SaleBundleItemData {
public:
    int profit = 0;  // shown to players as "Extra 50%"
    void ParseData(const Row& row) override;
};

class TavishBlessingBundleItem : public SaleBundleItemData {
public:
    int discount = 0;  // unused: GetDiscountPercent is shown
    void ParseData(const Row& row) override;
};

class SaleBundleCrystalMineRushItemData : public SaleBundleItemData {
public:
    int rushLevel = 0;  // level of the crystal mine
    void ParseData(const Row& row) override;
};

enum class OfferCondition {
    GetRune5Star = 1,
    FirstHeroReachLevel12 = 2,
    FirstEnhanceRune5StarToLevel10 = 3,
    EnhanceFailed5TimesInARow = 4,
    PassMap30AndNotIap = 5,
    GetNewHero = 6,  // unused
};
class ConditionalOfferData : public SaleBundleItemData {
public:
    std::string bundleName;
    int profit = 0;  // shown to players as "Extra 50%"
    OfferCondition condition = {};
    void ParseData(const Row& row) override;
};
