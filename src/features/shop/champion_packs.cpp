#include "champion_packs.h"

#include "base/game_clock.h"
#include "design/goods/shop_tables.h"
#include "player/grant_handler.h"
#include "player/progress.h"
#include "player/shop/payments.h"

static const GrantHandler endTimeHandler(ItemType::TimeEndSalebundleChampion, [](const Grant& grant) {
    Profile<ChampionPacks>().endTime = grant.item.quantity;
    grant.Save(Profile<ChampionPacks>());
});

bool ChampionPacks::IsOpen() const {
    constexpr int kRequiredMap = 5;
    return Profile<Progress>().HasWonMap(kRequiredMap - 1) && m_bought == 0 &&
           (endTime < 1 || GameClock::Instance().NowInSeconds() < endTime);
}

int64_t ChampionPacks::SecondsLeft() const {
    return endTime < 1 ? 0 : std::max<int64_t>(endTime - GameClock::Instance().NowInSeconds(), 0);
}

bool ChampionPacks::LacksHeroesOf(const SaleBundleItemData& pack) {
    return std::ranges::none_of(pack.GetHeroes(),
                                [](const auto& hero) { return Profile<Progress>().IsHeroUnlocked(hero->id); });
}

std::shared_ptr<const SaleBundleItemData> ChampionPacks::FindOffer() const {
    std::shared_ptr<const SaleBundleItemData> best;
    if (!IsOpen()) return best;
    for (const auto& pack : Tables::shopPacks)
        if (pack->isChampion && LacksHeroesOf(*pack) && (!best || pack->GetHeroes().size() > best->GetHeroes().size()))
            best = pack;
    return best;
}

void ChampionPacks::CountPurchase(const std::string& productId) {
    const auto& packs = Tables::shopPacks.All();
    if (!Profile<Payments>().Has(productId) &&
        std::ranges::any_of(packs, [&](const auto& row) { return row->isChampion && row->productID == productId; }))
        ++m_bought;
}
