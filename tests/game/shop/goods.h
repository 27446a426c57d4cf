#pragma once
#include "../game_snapshot.h"
#include "../table_rows.h"
#include "base/online/event_schedule.h"
#include "features/events/first_week/first_week_packs.h"
#include "features/invest/invest.h"
#include "features/offers/triggered_offers.h"
#include "features/worldmap/hub_hooks.h"
#include "instant_store.h"
#include "player/dust_and_ratings.h"
#include "player/money.h"
#include "player/shop/purchase_handler.h"
#include "player/shop/purple_towers.h"

// A player for tests of purchases, whose possessions can be compared.
class ShopPurchases : public PayingPlayer {
protected:
    ~ShopPurchases() override { EventSchedule::ReplaceWith("[]"); }
    using Row = std::shared_ptr<const ShopItemData>;
    // Starts a new player who has won many maps on the first day, and has opened all offers, while all events are on.
    void StartWithAllOffers() {
        GameSnapshot().Restore();
        EventSchedule::ReplaceWith("[]");
        HubHooks::RefreshAll();
        for (int map = 0; map < 25; ++map) Profile<Progress>().maps[size_t(map)].stars = 3;
        const int64_t now = GameClock::Instance().NowInSeconds(), end = now + 30 * GameClock::DAY_SECONDS;
        json list = json::array();
        for (int event = 6; event < 100; ++event)  // without the small events
            list.push_back({{"0", "run"}, {"1", event}, {"2", ""}, {"3", ""}, {"4", now - 60}, {"5", end}});
        EventSchedule::ReplaceWith(list.dump());
        HubHooks::RefreshAll();
        TriggeredOffers& offers = Profile<TriggeredOffers>();
        for (const int map : {5, 10, 15, 20}) offers.oneTimeOffers.Open(map);
        offers.conditionalOffers.mineRush.OpenFirst();
        for (int type = 1; type <= int(OfferCondition::PassMap30AndNotIap); ++type)
            offers.conditionalOffers.Open(OfferCondition(type));
    }
    // Everything countable that the player owns, by type and id.
    using Balances = std::map<std::pair<ItemType, int>, float>;
    static Balances CurrentBalances() {
        const Money& money = Profile<Money>();
        const DustAndRatings::Dust& dust = Profile<DustAndRatings>().dust;
        Balances all{{{ItemType::Gem, 0}, money.Gems()},
                     {{ItemType::Crystal, 0}, money.Crystals()},
                     {{ItemType::VipPoint, 0}, money.VipPoints()},
                     {{ItemType::RuneKeyOpen, 0}, money.RuneKeys()},
                     {{ItemType::ANCIENT_COIN, 0}, float(money.AncientCoins())},
                     {{ItemType::Rune, 0}, float(Profile<HeroEquipment>().Runes().CountRunes())},
                     {{ItemType::Invest, 0}, float(Invest::DaysLeft())},
                     {{ItemType::SILVER_DUST, 0}, float(dust.silver)},
                     {{ItemType::GOLD_DUST, 0}, float(dust.gold)}};
        for (const BaseItem& item : Profile<Progress>().powerItems)
            all[{ItemType::Power, item.id}] = float(item.quantity);
        for (const HeroItem& hero : Profile<Progress>().heroes)
            all[{ItemType::Hero, hero.id}] = float(hero.IsUnlocked());
        for (int line = 0; line < 4; ++line)
            all[{ItemType::UnlockTowerPurple, line}] = float(Profile<PurpleTowers>().Has(TowerType(line)));
        return all;
    }
    static void AddItem(Balances& all, const BaseItem& item, int sign = 1) {
        auto kind = all.find({item.ItemType(), item.id});
        if (kind == all.end()) kind = all.find({item.ItemType(), 0});  // here the id is only a row's number
        if (kind != all.end()) kind->second += float(sign * item.quantity);
    }
};

// Everything that a table sells, in all its variants.
inline std::vector<std::shared_ptr<const ShopItemData>> GoodsIn(const AnyTable& table) {
    std::vector<std::shared_ptr<const ShopItemData>> rows;
    for (const auto& row : table.AnyRows()) {
        if (const auto ware = std::dynamic_pointer_cast<const ShopItemData>(row)) rows.push_back(ware);
        else if (const auto* list = dynamic_cast<const ListRow<ThreeCardsPackData>*>(row.get()))
            rows.insert(rows.end(), list->rows.begin(), list->rows.end());
    }
    return rows;
}

// Everything that can be bought anywhere in the game.
inline std::vector<std::shared_ptr<const ShopItemData>> AllGoods() {
    std::vector<std::shared_ptr<const ShopItemData>> rows{FirstWeekPacks::Bag()};
    for (const auto& pack : FirstWeekPacks::All()) rows.push_back(pack);
    for (const int map : {5, 10, 15, 20})
        for (const auto& pack : OneTimeOffers::PacksOf(map)) rows.push_back(pack);
    for (const AnyTable* table : AnyTable::All())
        for (const auto& row : GoodsIn(*table)) rows.push_back(row);
    std::erase_if(rows, [](const auto& row) { return !PurchaseHandler::FindRules(*row); });
    return rows;
}
