#pragma once
#include "design/goods/rune_item.h"
#include "monthly_card_data.h"
#include "player/section.h"
#include "shop_bundle_data.h"
#include "starter_pack_data.h"

enum class UnlockTowerPurpleType { Archer, Barrack, Mage, Golem };

// What the player has bought in the shop, and which of its offers stand open for him. Offers with an end are opened and
// judged by the server's clock alone: while it is not known, they are closed. All times are seconds since 1970.
class ShopData : public Section {
public:
    static constexpr int MapUnlockSpecialBundle = 9;
    bool isOpenedPopupSpecialBundle = false, isOpenedPopupChallengerBundle = false;  // in this run
    int promoFirstPurchase = 0;

    ShopData() : Section("shop_data") {}
    void DescribeSaved(SavedFields& saved) override;
    void InitData() override;
    void RefreshData() override;  // hands over what a chest gave when the game ended before the player had it
    void OnNewDay();

    MonthlyCardData& MonthlyCards() { return m_monthlyCardData; }
    ShopDailyBundleData& DailyBundles() { return m_shopDailyBundleData; }
    ShopWeeklyBundleData& WeeklyBundles() { return m_shopWeeklyBundleData; }
    StarterPackData& StarterPack() { return m_starterPackData; }

    // Purchases for money, by product
    void AddItemPurchase(const std::string& productId);
    bool CheckItemPurchased(const std::string& productId) const { return m_items.contains(productId); }
    void AddItemCrystal1StPurchase(const std::string& productId);
    bool CheckItemCrystal1StPurchased(const std::string& productId) const;  // its first purchase, with a bonus, is due
    void AddNumberBuyIAP(int number);
    int NumberBuyIAP() const { return m_numberBuyIAP; }
    int DayNotIapCount() const { return m_dayNotIapCount; }  // since the last one; begins anew after a week
    bool HasBuyFirstIAPBundle() const { return m_hasBuyFirstIAPBundle; }
    void BuyFirstIAPBundle() { m_hasBuyFirstIAPBundle = true; }

    // The towers that only the shop sells
    void SetUnlockTowerPurple(UnlockTowerPurpleType type);
    bool CheckUnlockTowerPurple(UnlockTowerPurpleType type) const { return CheckUnlockTowerPurple(int(type)); }
    bool CheckUnlockTowerPurple(int type) const;
    bool CheckCanUnlockNewTowerPurple() const;  // he has enough for one
    Gifts GetListTowerNotUnlock() const;

    // Chests of runes: one is free every few hours
    void SetTimeFreeOpenRune(int64_t time);
    void ResetTimeFreeOpenRune();
    int64_t TimeFreeOpenRune() const;  // when the next one opens; 0: it is open
    bool CheckCanFreeOpenRune() const;
    void OpenRuneReward(const std::vector<RuneItem>& runes) { m_openRuneReward = runes; }  // not yet his
    const std::vector<RuneItem>& OpenRuneReward() const { return m_openRuneReward; }

    // An investment that pays back for some days
    void SetNumberInvestRemain(int days) { m_numberInvestRemain = days; }
    int NumberInvestRemain() const { return m_numberInvestRemain; }
    bool CheckCanBuyInvest() const { return m_numberInvestRemain < 1; }
    bool CheckCanReceiveInvest() const;

    // Which rows of the table of bundles are open
    bool CheckOpenSalebundle(const ShopItemData* row) const;
    bool CheckOpenBeginPack() const;
    int64_t BeginPackEnd() const { return m_TimeOpenBeginPack; }
    void CheckResetTimeOpenBeginPack();
    bool CheckOpenSalebundleFourTower() const;
    bool CheckCanBuySalebundleFourTower() const;
    int64_t FourTowersEnd() const { return m_TimeOpenFourTowerPurple; }
    bool IsReceivedSablebundleFourTower(const ShopItemData& row) const { return CheckItemPurchased(row.productID); }
    void CheckResetTimeOpenFourTowerPurple();
    bool CheckOpenSalebundleChallenger(const ShopItemData& row) const;  // he has none of its heroes
    bool CheckOpenChallengerBundle() const;
    bool CheckAndSetTimeOpenChallenger();  // true once a day
    bool CheckConditionSalebundleSpecial() const;
    bool CheckCanBuySpecialBundle() const;
    bool CheckOpenSpecialBundleTime() const;
    bool CheckOpenSpecialBundle() const;
    bool CheckCanReOpenSpecialBundleTime() const;
    int64_t SpecialBundleEnd() const { return m_TimeEndSpecialBundle; }
    void SetTimeEndSpecialBundle(int64_t time) { m_TimeEndSpecialBundle = time, SaveSoon(); }
    bool CheckOpenSalebundleChampion() const;
    void SetSalebundleChampionPurchase(const std::string& productId);  // tell it before the product is counted
    bool IsSalebundleChampionPurchase() const { return m_numberBuySalebundleChampion > 0; }
    void SetTimeRemainSalebundleChampion(int64_t time) { m_timeEndBuySaleBundleChampion = time; }
    void SetTypeSalebundleChampion(int type) { m_salebundleChampionType = type; }
    bool CheckOpenFirstIAP() const;

    // What he chose for an offer before he bought it
    void SetHeroIdSelectedSpecialbundle(const std::vector<int>& heroes) { m_heroIdSelectedSpecial = heroes; }
    void ClearHeroIdSelectedSpecialBundle() { m_heroIdSelectedSpecial.clear(); }
    const std::vector<int>& HeroIdSelectedSpecial() const { return m_heroIdSelectedSpecial; }
    void SetGiftsWinning(const std::vector<BaseItem>& heroes, const std::vector<RuneItem>& runes);
    void ClearCacheGiftSelectedWinning() { SetGiftsWinning({}, {}); }
    Gifts ListGiftsSelectedWinning() const;
    void SetRuneBattleOrderSelected(const RuneItem& rune) { m_runeBattleOrderSelected = rune; }
    const RuneItem& RuneBattleOrderSelected() const { return m_runeBattleOrderSelected; }

    int GetCountNotifyBadge() const;  // things in the shop that cost nothing, or that he can afford at last

private:
    void BringBackOffers();  // from a wrong date
    std::map<std::string, int> m_items;
    std::vector<std::string> m_lstFirstPurchaseCrystalShop;
    int m_numberBuyIAP = 0, m_dayNotIapCount = 0;
    bool m_hasBuyFirstIAPBundle = false;
    std::array<int, 4> m_unlockTowerPurple{};  // by UnlockTowerPurpleType
    LivedTime m_freeChest;
    std::vector<RuneItem> m_openRuneReward;
    int m_numberInvestRemain = 0;
    int m_numberBuySalebundleChampion = 0, m_salebundleChampionType = 0;
    int64_t m_timeEndBuySaleBundleChampion = 0, m_TimeEndSpecialBundle = 0, m_TimeOpenChallengerBundle = 0;
    int64_t m_TimeOpenFourTowerPurple = 0, m_TimeOpenBeginPack = 0;  // their ends; 0: they have not begun
    std::vector<int> m_heroIdSelectedSpecial;
    std::vector<BaseItem> m_heroSelectedWinning;
    std::vector<RuneItem> m_runeSelectedWinning;
    RuneItem m_runeBattleOrderSelected;
    MonthlyCardData m_monthlyCardData;
    ShopDailyBundleData m_shopDailyBundleData;
    ShopWeeklyBundleData m_shopWeeklyBundleData;
    StarterPackData m_starterPackData;
};
