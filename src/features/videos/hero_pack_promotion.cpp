#include "hero_pack_promotion.h"

#include "base/game_clock.h"
#include "base/log.h"
#include "design/goods/shop_tables.h"
#include "features/shop/shop_packs.h"
#include "player/shop/payments.h"

int64_t HeroPackPromotion::MaxDuration() const { return GameClock::DAY_SECONDS; }

bool HeroPackPromotion::TryTakeTurn() {
    const GameClock& time = GameClock::Instance();
    const auto pack = Tables::shopPacks[ShopPackRule::CHALLENGERS_CRATE];
    if (!pack || !ShopPackRule::IsOpen(*pack) || Profile<Payments>().Has(pack->productID) || !time.IsSynced() ||
        SecondsLeft() > 0)
        return false;
    m_end = time.EndOfGameDay();
    SaveSoon();
    Log::Info("[Ads] Time seconds next show ads: " + std::to_string(m_end));
    return true;
}
