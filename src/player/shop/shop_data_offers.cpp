// Which bundles of the shop stand open.
#include "base/build_settings.h"
#include "base/game_clock.h"
#include "base/log.h"
#include "design/base_data.h"
#include "design/goods/sale_bundle_item_data.h"
#include "player/base_user.h"
#include "player/progress.h"
#include "shop_data.h"

// Rows of the table that have rules of their own.
enum SaleBundle { BEGIN_PACK = 0, CHALLENGER = 12, SPECIAL = 13, FOUR_TOWERS = 15 };

static int64_t Now() { return GameClock::Instance().NowInSeconds(); }
static bool IsSynced() { return GameClock::Instance().IsSyncedTimeWithServer(); }
static bool IsMapPassed(int map) { return Profile<Progress>().CheckUnlockMap(map); }
static bool HasHero(int hero) { return Profile<Progress>().CheckUnlockHero(hero); }
static std::shared_ptr<const SaleBundleItemData> Bundle(SaleBundle row) {
    return BaseData::Instance().GetLocalData<SaleBundleItemData>(LocalDataType::ShopSaleBundle, row);
}

bool ShopData::CheckOpenSalebundle(const ShopItemData* row) const {
    if (!row) return false;
    switch (row->id) {
        case BEGIN_PACK:
            return CheckOpenBeginPack();
        case CHALLENGER:
            return CheckOpenSalebundleChallenger(*row);
        case SPECIAL:
            return CheckConditionSalebundleSpecial();
        case FOUR_TOWERS:
            return CheckOpenSalebundleFourTower();
        default: {  // a hero, for those who lack him
            const auto* bundle = dynamic_cast<const SaleBundleItemData*>(row);
            const Rows<ShopItemData> heroes = bundle ? bundle->GetHeros() : Rows<ShopItemData>();
            return heroes.size() == 1 && !HasHero(heroes[0]->id);
        }
    }
}

static int64_t Length(SaleBundle row) {
    const auto bundle = Bundle(row);
    return bundle ? BuildSettings::Instance().timeOfDaySeconds * bundle->timeResetNextBuy : 0;
}
// Its days begin when it can first be seen, and only once.
static bool Begin(int64_t& end, SaleBundle row, int map) {
    if (end != 0 || !Bundle(row) || !IsMapPassed(map) || !IsSynced()) return false;
    end = Now() + Length(row);
    return true;
}
void ShopData::BringBackOffers() {
    if (!IsSynced()) return;
    constexpr int64_t kDay = GameClock::DAY_SECONDS;
    bool isBack = LivedTime::BringBack(m_TimeOpenBeginPack, Now(), Length(BEGIN_PACK));
    isBack |= LivedTime::BringBack(m_TimeOpenFourTowerPurple, Now(), Length(FOUR_TOWERS));
    isBack |= LivedTime::BringBack(m_TimeEndSpecialBundle, Now(), 2 * kDay);
    isBack |= LivedTime::BringBack(m_TimeOpenChallengerBundle, Now(), kDay);
    if (isBack) SaveSoon();
}

bool ShopData::CheckOpenBeginPack() const {
    return IsMapPassed(1) && IsSynced() && m_TimeOpenBeginPack > Now() && !HasHero(3);
}
void ShopData::CheckResetTimeOpenBeginPack() {
    if (Begin(m_TimeOpenBeginPack, BEGIN_PACK, 1)) SaveSoon();
}

bool ShopData::CheckOpenSalebundleFourTower() const {
    return IsMapPassed(4) && CheckCanBuySalebundleFourTower() && IsSynced() && m_TimeOpenFourTowerPurple > Now();
}
bool ShopData::CheckCanBuySalebundleFourTower() const {
    const size_t all = BaseData::Instance().GetAllLocalData<ShopItemData>(LocalDataType::ShopUnlockPurpleTower).size();
    return all > 0 && GetListTowerNotUnlock().size() == all;
}
void ShopData::CheckResetTimeOpenFourTowerPurple() {
    if (Begin(m_TimeOpenFourTowerPurple, FOUR_TOWERS, 4)) SaveSoon();
}

bool ShopData::CheckOpenSalebundleChallenger(const ShopItemData& row) const {
    const auto* bundle = dynamic_cast<const SaleBundleItemData*>(&row);
    return bundle && std::ranges::none_of(bundle->GetHeros(), [](const auto& hero) { return HasHero(hero->id); });
}
bool ShopData::CheckOpenChallengerBundle() const {
    const auto bundle = Bundle(CHALLENGER);
    return bundle && CheckOpenSalebundleChallenger(*bundle) && !CheckItemPurchased(bundle->productID) && IsSynced() &&
           m_TimeOpenChallengerBundle < Now();
}
bool ShopData::CheckAndSetTimeOpenChallenger() {
    if (!CheckOpenChallengerBundle()) return false;
    m_TimeOpenChallengerBundle = GameClock::Instance().GetEndTimeOfDaySeconds();
    SaveSoon();
    Log::Info("[Ads] Time seconds next show ads: " + std::to_string(m_TimeOpenChallengerBundle));
    return true;
}

bool ShopData::CheckConditionSalebundleSpecial() const {
    return !m_items.empty() && IsMapPassed(MapUnlockSpecialBundle) &&
           Profile<Progress>().GetListHeroNotUnlock().size() > 1;
}
bool ShopData::CheckCanBuySpecialBundle() const {
    const auto bundle = Bundle(SPECIAL);
    return bundle && !CheckItemPurchased(bundle->productID);
}
bool ShopData::CheckOpenSpecialBundleTime() const { return IsSynced() && m_TimeEndSpecialBundle >= Now(); }
bool ShopData::CheckOpenSpecialBundle() const {
    return CheckConditionSalebundleSpecial() && CheckOpenSpecialBundleTime() && CheckCanBuySpecialBundle();
}
bool ShopData::CheckCanReOpenSpecialBundleTime() const {
    return CheckCanBuySpecialBundle() && m_numberBuyIAP > 0 && IsSynced() &&
           m_TimeEndSpecialBundle < Now() - 3 * BuildSettings::Instance().timeOfDaySeconds;
}

bool ShopData::CheckOpenSalebundleChampion() const {
    if (!IsMapPassed(4) || IsSalebundleChampionPurchase()) return false;
    return m_timeEndBuySaleBundleChampion < 1 || Now() < m_timeEndBuySaleBundleChampion;
}
void ShopData::SetSalebundleChampionPurchase(const std::string& productId) {
    const auto rows = BaseData::Instance().GetAllLocalData<ShopItemData>(LocalDataType::ShopSaleBundle);
    if (!CheckItemPurchased(productId) &&
        std::ranges::any_of(rows, [&](const auto& row) { return row->isChampion && row->productID == productId; }))
        ++m_numberBuySalebundleChampion;
}

bool ShopData::CheckOpenFirstIAP() const { return IsMapPassed(0) && !HasHero(6) && !m_hasBuyFirstIAPBundle; }
