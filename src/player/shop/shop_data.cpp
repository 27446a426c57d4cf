#include "shop_data.h"

#include "base/game_clock.h"
#include "base/kest_analytics.h"
#include "design/base_data.h"
#include "design/config_statics.h"
#include "player/base_user.h"
#include "player/days/daily.h"
#include "player/days/day_rollover.h"
#include "player/heroes/accessory.h"
#include "player/money.h"
#include "player/rewards.h"

static int64_t Now() { return GameClock::Instance().NowInSeconds(); }

// ---- The stored section

void ShopData::DescribeSaved(SavedFields& saved) {
    saved("0", m_items), saved("1", m_numberBuySalebundleChampion), saved("2", m_timeEndBuySaleBundleChampion);
    saved("3", m_freeChest.end), saved("4", m_numberInvestRemain), saved("5", m_salebundleChampionType);
    saved("00", m_heroIdSelectedSpecial), saved("01", m_TimeEndSpecialBundle), saved("02", m_TimeOpenChallengerBundle);
    saved("03", m_unlockTowerPurple[0]), saved("04", m_unlockTowerPurple[1]), saved("05", m_unlockTowerPurple[2]);
    saved("06", m_unlockTowerPurple[3]), saved("07", m_numberBuyIAP), saved("08", m_TimeOpenFourTowerPurple);
    saved("09", m_heroSelectedWinning), saved("010", m_runeSelectedWinning), saved("011", m_runeBattleOrderSelected);
    saved("012", m_openRuneReward), saved("013", m_hasBuyFirstIAPBundle);
    saved("lstFirstPurchaseCrystalShop", m_lstFirstPurchaseCrystalShop), saved("014", m_TimeOpenBeginPack);
    saved("015", m_monthlyCardData), saved("016", m_shopDailyBundleData), saved("017", m_shopWeeklyBundleData);
    saved("018", m_dayNotIapCount), saved("019", m_starterPackData), saved("020", m_freeChest.lived);
}

void ShopData::InitData() {
    m_monthlyCardData.InitData();
    m_items.clear(), m_lstFirstPurchaseCrystalShop.clear();
    m_numberBuySalebundleChampion = m_numberInvestRemain = m_dayNotIapCount = 0;
    m_timeEndBuySaleBundleChampion = 0;
    m_shopWeeklyBundleData.InitData();
    m_starterPackData.InitData();
}

void ShopData::RefreshData() {
    m_freeChest.Adopt(ConfigStatics::RUNE_FREE_OPEN_TIME);
    BringBackOffers();
    if (m_openRuneReward.empty()) return;
    for (const RuneItem& rune : std::exchange(m_openRuneReward, {}))
        Rewards::AddData(rune, false, "rune_summon", std::to_string(rune.id));
    SaveSoon();
    Profile<Accessory>().SaveSoon();
}

void ShopData::OnNewDay() {
    if (++m_dayNotIapCount == 8) m_dayNotIapCount = 0;
    m_shopDailyBundleData.RefreshData();
    m_shopWeeklyBundleData.RefreshData();
    SaveSoon();
}

static const DayRollover newDay(11, [] { Profile<ShopData>().OnNewDay(); });

// ---- Purchases for money

void ShopData::AddItemPurchase(const std::string& productId) {
    if (!productId.empty()) ++m_items[productId];
}

void ShopData::AddItemCrystal1StPurchase(const std::string& productId) {
    if (CheckItemCrystal1StPurchased(productId)) m_lstFirstPurchaseCrystalShop.push_back(productId);
}
bool ShopData::CheckItemCrystal1StPurchased(const std::string& productId) const {
    return !productId.empty() && !std::ranges::count(m_lstFirstPurchaseCrystalShop, productId);
}

void ShopData::AddNumberBuyIAP(int number) {
    m_dayNotIapCount = 0;
    m_numberBuyIAP += number;
    KestAnalytics::SetProperty("iap_count", m_numberBuyIAP);
    SaveSoon();  // with the goods: alone it could be stored without them
}

// ---- Towers that only the shop sells

void ShopData::SetUnlockTowerPurple(UnlockTowerPurpleType type) {
    if (size_t(type) < m_unlockTowerPurple.size()) ++m_unlockTowerPurple[size_t(type)];
}
bool ShopData::CheckUnlockTowerPurple(int type) const {
    return size_t(type) < m_unlockTowerPurple.size() && m_unlockTowerPurple[size_t(type)] > 0;
}

static Rows<ShopUnlockHeroItemData> Towers() {
    return BaseData::Instance().GetAllLocalData<ShopUnlockHeroItemData>(LocalDataType::ShopUnlockPurpleTower);
}

bool ShopData::CheckCanUnlockNewTowerPurple() const {
    return std::ranges::any_of(Towers(), [&](const auto& row) {
        return !CheckUnlockTowerPurple(row->id) && row->CheckUnlockTowerPurple() &&
               Profile<Money>().CheckCanBuyItem(row->GetSpentItem(), false);
    });
}

Gifts ShopData::GetListTowerNotUnlock() const {
    Gifts towers;
    for (const auto& row : Towers())
        if (!CheckUnlockTowerPurple(row->id)) AddGift(towers, *row);
    return towers;
}

static const OwnedKind tower(ItemType::UnlockTowerPurple, [](const BaseItemData& row) {
    return Profile<ShopData>().CheckUnlockTowerPurple(row.id);
});
static const GiftKind lackingTowers(ItemType::AllTowerNotUnlock,
                                    [](Gifts& gifts, const BaseItemData&, const ShopItemData*) {
                                        const Gifts towers = Profile<ShopData>().GetListTowerNotUnlock();
                                        gifts.insert(gifts.end(), towers.begin(), towers.end());
                                    });

// ---- Chests of runes

void ShopData::SetTimeFreeOpenRune(int64_t time) { m_freeChest.Wait(Now(), time); }
void ShopData::ResetTimeFreeOpenRune() {
    m_freeChest = {};
    m_freeChest.Wait(Now(), Now() + 1);
}
int64_t ShopData::TimeFreeOpenRune() const {
    const int64_t left = m_freeChest.SecondsLeft(Now());
    return left > 0 ? Now() + left : 0;
}
bool ShopData::CheckCanFreeOpenRune() const { return m_freeChest.SecondsLeft(Now()) == 0; }

bool ShopData::CheckCanReceiveInvest() const {
    return Profile<Daily>().IsCanReceiveInvest() && m_numberInvestRemain > 0;
}

// ---- Choices and news

void ShopData::SetGiftsWinning(const std::vector<BaseItem>& heroes, const std::vector<RuneItem>& runes) {
    m_heroSelectedWinning = heroes, m_runeSelectedWinning = runes;
}
Gifts ShopData::ListGiftsSelectedWinning() const {
    Gifts gifts;
    for (const BaseItem& hero : m_heroSelectedWinning) gifts.push_back(hero.Clone());
    for (const RuneItem& rune : m_runeSelectedWinning) gifts.push_back(rune.Clone());
    return gifts;
}

int ShopData::GetCountNotifyBadge() const {
    return CheckCanFreeOpenRune() + CheckCanUnlockNewTowerPurple() + m_shopDailyBundleData.CanReceiveFreeBundle() +
           m_shopWeeklyBundleData.CanReceiveFreeBundle();
}

REGISTER_SECTION(ShopData, .cloud = "sh", .load = 110, .refresh = 85)
