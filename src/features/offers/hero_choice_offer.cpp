#include "hero_choice_offer.h"

#include "base/game_clock.h"
#include "design/goods/sale_bundle_item_data.h"
#include "design/goods/shop_tables.h"
#include "features/shop/shop_packs.h"
#include "features/worldmap/hub_hooks.h"
#include "player/progress.h"
#include "player/shop/payments.h"
#include "screens/screen_refresh.h"

static constexpr int kRow = 13;
static constexpr int kDaysOpen = 2, kDaysClosed = 3;

static bool IsForPlayer() {
    constexpr int kRequiredMap = 10;
    Progress& progress = Profile<Progress>();
    return Profile<Payments>().Count() > 0 && progress.HasWonMap(kRequiredMap - 1) &&
           progress.GetHeroesForSale().size() > 1;
}
static const ShopPackRule packRule(kRow, IsForPlayer, ShopPackRule::OWN_SCREEN);
static const HubHooks::PeriodicRefresh reopening(92, [] { Profile<HeroChoiceOffer>().Reopen(); });

static bool IsBought() {
    const auto pack = HeroChoiceOffer::Pack();
    return !pack || Profile<Payments>().Has(pack->productID);
}

std::shared_ptr<const SaleBundleItemData> HeroChoiceOffer::Pack() { return Tables::shopPacks[kRow]; }

int64_t HeroChoiceOffer::MaxDuration() const { return kDaysOpen * GameClock::GameDaySeconds(); }

void HeroChoiceOffer::Reopen() {
    const GameClock& time = GameClock::Instance();
    if (IsBought() || Profile<Payments>().Count() == 0 || !time.IsSynced()) return;
    const int64_t pauseEnd = m_end + kDaysClosed * GameClock::GameDaySeconds();
    if (pauseEnd >= time.NowInSeconds()) return ScreenRefresh::RefreshIn(double(pauseEnd - time.NowInSeconds() + 1));
    m_end = time.NowInSeconds() + MaxDuration();
    SaveSoon();
}

bool HeroChoiceOffer::IsOpen() const { return SecondsLeft() > 0 && IsForPlayer() && !IsBought(); }
