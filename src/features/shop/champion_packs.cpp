#include "champion_packs.h"

#include "base/game_clock.h"
#include "design/goods/shop_item_data.h"
#include "design/goods/shop_tables.h"
#include "player/grant_table.h"
#include "player/progress.h"
#include "player/shop/payments.h"

static const GrantTable lastDay(ItemType::TimeEndSalebundleChampion, [](const Grant& grant) {
    Profile<ChampionPacks>().end = grant.item.quantity;
    grant.Save(Profile<ChampionPacks>());
});

bool ChampionPacks::IsOpen() const {
    constexpr int kRequiredMap = 5;
    return Profile<Progress>().CheckUnlockMap(kRequiredMap - 1) && m_bought == 0 &&
           (end < 1 || GameClock::Instance().NowInSeconds() < end);
}

void ChampionPacks::Count(const std::string& productId) {
    const auto& packs = Tables::shopPacks.All();
    if (!Profile<Payments>().Has(productId) &&
        std::ranges::any_of(packs, [&](const auto& row) { return row->isChampion && row->productID == productId; }))
        ++m_bought;
}
