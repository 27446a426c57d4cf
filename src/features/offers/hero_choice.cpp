#include "hero_choice.h"

#include "base/game_clock.h"
#include "design/goods/sale_bundle_item_data.h"
#include "design/goods/shop_tables.h"
#include "features/shop/shop_packs.h"
#include "features/worldmap/hub_hooks.h"
#include "player/progress.h"
#include "player/shop/payments.h"
#include "screens/screen_refresh.h"

static constexpr int kRow = 13;
static constexpr int kDaysOpen = 2, kPause = 3;

static bool IsForPlayer() {
    constexpr int kRequiredMap = 10;
    Progress& progress = Profile<Progress>();
    return Profile<Payments>().Count() > 0 && progress.HasWonMap(kRequiredMap - 1) &&
           progress.GetListHeroNotUnlock().size() > 1;
}
static const ShopPack onMap(kRow, IsForPlayer, ShopPack::ELSEWHERE);
static const HubHooks::Day again(92, [] { Profile<HeroChoice>().ShowAgain(); });

static bool IsBought() {
    const auto pack = HeroChoice::Pack();
    return !pack || Profile<Payments>().Has(pack->productID);
}

std::shared_ptr<const SaleBundleItemData> HeroChoice::Pack() { return Tables::shopPacks[kRow]; }

int64_t HeroChoice::Longest() const { return kDaysOpen * GameClock::DayLength(); }

void HeroChoice::ShowAgain() {
    const GameClock& time = GameClock::Instance();
    if (IsBought() || Profile<Payments>().Count() == 0 || !time.IsSyncedTimeWithServer()) return;
    const int64_t pauseEnd = m_end + kPause * GameClock::DayLength();
    if (pauseEnd >= time.NowInSeconds()) return ScreenRefresh::AskIn(double(pauseEnd - time.NowInSeconds() + 1));
    m_end = time.NowInSeconds() + Longest();
    SaveSoon();
}

bool HeroChoice::IsOpen() const { return SecondsLeft() > 0 && IsForPlayer() && !IsBought(); }
