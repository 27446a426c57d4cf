#include "hero_pack_promotion.h"

#include "base/game_clock.h"
#include "base/log.h"
#include "design/goods/shop_tables.h"
#include "features/offers/auto_offer_limiter.h"
#include "features/shop/champion_packs.h"
#include "features/shop/shop_packs.h"
#include "player/ads_data.h"
#include "player/shop/purchases.h"

static bool IsForPlayer() { return ChampionPacks::LacksHeroesOf(*Tables::shopPacks[HeroPackPromotion::kRow]); }
static const ShopPackRule packRule(HeroPackPromotion::kRow, IsForPlayer, ShopPackRule::OWN_SCREEN);

int64_t HeroPackPromotion::MaxDuration() const { return GameClock::DAY_SECONDS; }

bool HeroPackPromotion::TryTakeTurn() {
    const GameClock& time = GameClock::Instance();
    const auto pack = Tables::shopPacks[kRow];
    if (!pack || !Purchases::CanBuy(*pack) || Profile<AdsData>().HasRemovedAds() || !time.IsSynced() ||
        SecondsLeft() > 0 || !AutoOfferLimiter::TryTakeTurn("HeroPackPromotion"))
        return false;
    m_end = time.EndOfGameDay();
    SaveSoon();
    Log::Info("[Ads] Time seconds next show ads: " + std::to_string(m_end));
    return true;
}
