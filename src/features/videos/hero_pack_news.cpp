#include "hero_pack_news.h"

#include "base/game_clock.h"
#include "base/log.h"
#include "design/goods/shop_tables.h"
#include "features/shop/shop_packs.h"
#include "player/shop/payments.h"

int64_t HeroPackNews::Longest() const { return GameClock::DAY_SECONDS; }

bool HeroPackNews::TakeTurn() {
    constexpr int kChallengers = 12;
    const GameClock& time = GameClock::Instance();
    const auto pack = Tables::shopPacks[kChallengers];
    if (!pack || !ShopPack::IsOpen(*pack) || Profile<Payments>().Has(pack->productID) ||
        !time.IsSyncedTimeWithServer() || SecondsLeft() > 0)
        return false;
    m_end = time.GetEndTimeOfDaySeconds();
    SaveSoon();
    Log::Info("[Ads] Time seconds next show ads: " + std::to_string(m_end));
    return true;
}
