#include "shop_bundles.h"

#include "base/game_clock.h"
#include "features/worldmap/hub_hooks.h"
#include "player/days/daily_state.h"
#include "player/days/day_rollover.h"
#include "player/shop/purchase_handler.h"

bool ShopBundles::HasFreeBundle() const { return m_table->Size() > 0 && CanBuy(*(*m_table)[0]); }

void ShopBundles::CountPurchase(const ShopItemData& row) {
    m_bought.CountPurchase(row);
    SaveSoon();
}

void WeeklyBundles::StartPeriod() {
    const GameClock& time = GameClock::Instance();
    const auto step = m_week.UpdatePeriod(time.NowInSeconds(), time.EndOfGameWeek(), 7 * GameClock::DAY_SECONDS);
    if (step == ConsumedTime::BEGINS) m_bought.Clear();
    if (step != ConsumedTime::STAYS) SaveSoon();
}

int64_t DailyBundles::SecondsToRestock() const { return Profile<DailyState>().SecondsToNextDay(); }
int64_t WeeklyBundles::SecondsToRestock() const { return m_week.SecondsLeft(GameClock::Instance().NowInSeconds()); }
int64_t DailyBundles::PeriodStart() const { return GameClock::Instance().StartOfDay(); }
int64_t WeeklyBundles::PeriodStart() const {
    return GameClock::Instance().EndOfGameWeek() - 7 * GameClock::DAY_SECONDS;
}

// Begins a new week first if it is due. A later StartPeriod would clear this purchase.
void WeeklyBundles::CountPurchase(const ShopItemData& row) {
    StartPeriod();
    ShopBundles::CountPurchase(row);
}

static const DayRollover newDay(11, [] {
    Profile<DailyBundles>().StartPeriod();
    Profile<WeeklyBundles>().StartPeriod();
    Profile<ShopData>().SaveSoon();
});

// The correction of a wrong date can change the week without a DayRollover.
static const HubHooks::PeriodicRefresh refresh(5, [] {
    if (GameClock::Instance().IsSynced()) Profile<WeeklyBundles>().StartPeriod();
});

template<class Bundles>
static PurchaseHandler::Rules BundlePurchases(const char* source) {
    return {
        .source = source,
        .canBuy = [](const ShopItemData& row) { return Profile<Bundles>().CanBuy(row); },
        .onBought = [](const ShopItemData& row) { Profile<Bundles>().CountPurchase(row); },
        .isExpired = [](const ShopItemData&, int64_t ordered) { return ordered < Profile<Bundles>().PeriodStart(); }};
}
static const PurchaseHandler sold[] = {
    {ItemType::SHOP_DAILY_BUNDLE, BundlePurchases<DailyBundles>("shop_daily_bundle")},
    {ItemType::SHOP_WEEKLY_BUNDLE, BundlePurchases<WeeklyBundles>("shop_weekly_bundle")}};
