#include "shop_bundles.h"

#include "base/game_clock.h"
#include "features/worldmap/hub_hooks.h"
#include "player/days/daily.h"
#include "player/days/day_rollover.h"
#include "player/shop/purchase_table.h"

bool ShopBundles::HasFreeOne() const { return m_table->Size() > 0 && CanBuy(*(*m_table)[0]); }

void ShopBundles::Add(const ShopItemData& row) {
    m_bought.AddPurchased(row);
    SaveSoon();
}

void WeeklyBundles::BeginDay() {
    const GameClock& time = GameClock::Instance();
    const auto step = m_week.GoTo(time.NowInSeconds(), time.GetEndTimeOfWeekSeconds(), 7 * GameClock::DAY_SECONDS);
    if (step == LivedTime::BEGINS) m_bought.Clear();
    if (step != LivedTime::STAYS) SaveSoon();
}

int64_t DailyBundles::SecondsToNew() const { return Profile<Daily>().SecondsToNextDay(); }
int64_t WeeklyBundles::SecondsToNew() const { return m_week.SecondsLeft(GameClock::Instance().NowInSeconds()); }
int64_t DailyBundles::Began() const { return GameClock::Instance().StartTimeOfDaySeconds(); }
int64_t WeeklyBundles::Began() const {
    return GameClock::Instance().GetEndTimeOfWeekSeconds() - 7 * GameClock::DAY_SECONDS;
}

// It may be his first one, and the time may not be known yet: it counts for this week all the same.
void WeeklyBundles::Add(const ShopItemData& row) {
    BeginDay();
    ShopBundles::Add(row);
}

static const DayRollover newDay(11, [] {
    Profile<DailyBundles>().BeginDay(), Profile<WeeklyBundles>().BeginDay();
    Profile<ShopData>().SaveSoon();
});

// Who comes back from a wrong date is on no new day, but perhaps in another week.
static const HubHooks::Day present(5, [] {
    if (GameClock::Instance().IsSyncedTimeWithServer()) Profile<WeeklyBundles>().BeginDay();
});

template<class Bundles>
static PurchaseTable::Kind SoldAs(const char* source) {
    return {.source = source,
            .canBuy = [](const ShopItemData& row) { return Profile<Bundles>().CanBuy(row); },
            .bought = [](const ShopItemData& row) { Profile<Bundles>().Add(row); },
            .isPast = [](const ShopItemData&, int64_t ordered) { return ordered < Profile<Bundles>().Began(); }};
}
static const PurchaseTable sold[] = {{ItemType::SHOP_DAILY_BUNDLE, SoldAs<DailyBundles>("shop_daily_bundle")},
                                     {ItemType::SHOP_WEEKLY_BUNDLE, SoldAs<WeeklyBundles>("shop_weekly_bundle")}};
