#pragma once
#include "base/types/item_type.h"
#include "design/config_statics.h"
#include "design/goods/gifts.h"
#include "features/events/candy_night/candy_night_data.h"
#include "features/events/hearts_day/hearts_day_data.h"
#include "features/events/lantern_pass/lantern_pass_data.h"
#include "features/events/midwinter/midwinter_data.h"
#include "features/events/moon_festival/moon_festival_data.h"
#include "features/events/new_year/new_year_data.h"
#include "features/events/pool_party/pool_party_data.h"
#include "features/events/royal_orders/royal_orders_data.h"
#include "features/events/star_guardians/star_guardians_data.h"
#include "features/events/swan_days/swan_days_data.h"
#include "player/days/daily_state.h"
#include "player/dust_and_ratings.h"
#include "player/heroes/hero_equipment.h"
#include "player/money.h"
#include "player/profile.h"
#include "player/progress.h"
#include "screens/picture_names.h"

// Numbers of items by icon, for what a player owns or what a gift promises, so that both can be compared. Items that
// chance or the player selects later count together under an empty name.
struct ItemCounts : std::map<std::string, int> {
    using map::map;

    static std::map<ItemType, float> CurrencyBalances() {
        const Money& money = Profile<Money>();
        const DustAndRatings::Dust& dust = Profile<DustAndRatings>().dust;
        const FortuneWheelState& fortune = Profile<DailyState>().fortune;
        return {{ItemType::Gem, money.Gems()},
                {ItemType::Crystal, money.Crystals()},
                {ItemType::RuneKeyOpen, money.RuneKeys()},
                {ItemType::ANCIENT_COIN, money.AncientCoins()},
                {ItemType::VipPoint, money.VipPoints()},
                {ItemType::DAILY_FORTUNE_CO4LA, fortune.clovers},
                {ItemType::GEM_BOOSTER,
                 std::round(float(fortune.BoosterSecondsLeft()) / float(ConfigStatics::GEM_BOOSTER_DURATION))},
                {ItemType::SILVER_DUST, dust.silver},
                {ItemType::GOLD_DUST, dust.gold},
                {ItemType::SnowFlakes, Profile<MidwinterData>().snowflakes},
                {ItemType::VALENTINES_HEART, Profile<HeartsDayData>().hearts},
                {ItemType::AutumnFestivalLantern, Profile<MoonFestivalData>().lanterns},
                {ItemType::AutumnFestivalMooncake, Profile<MoonFestivalData>().mooncakes},
                {ItemType::NewYearWheelTicket, Profile<NewYearData>().wheel.tickets},
                {ItemType::HALLOWEEN_CANDY, Profile<CandyNightData>().balance},
                {ItemType::VUDEZED_STAR, Profile<SwanDaysData>().balance},
                {ItemType::VoveRozoraze, Profile<StarGuardiansData>().stars},
                {ItemType::RoyalBadge, Profile<RoyalOrdersData>().RoyalBadges()},
                {ItemType::POOL_PARTY_EXP, Profile<PoolPartyData>().Progress().points},
                {ItemType::BP_SEASON_2_EXP, Profile<LanternPassData>().Progress().points}};
    }
    static ItemCounts Owned() {
        ItemCounts all;
        for (const auto& [type, number] : CurrencyBalances()) all[PictureNames::GetIcon(type)] = int(number);
        int& others = all[""];
        others = Profile<HeroEquipment>().Runes().CountRunes() + Profile<Progress>().CountUnlockedHeroes() -
                 int(Profile<HeroEquipment>().MissingSkins().size());
        for (const auto& item : Profile<Progress>().powerItems) others += item.quantity;
        for (const auto& [hero, number] : Profile<NewYearData>().pieces) others += number;
        return all;
    }
    // Adds items under the icon that a card shows for them.
    void Add(const std::string& picture, int number) {
        static const ItemCounts counted = Owned();
        (*this)[counted.contains(picture) ? picture : ""] += number;
    }
    static ItemCounts Of(const Gifts& gifts) {
        ItemCounts things;
        for (const auto& gift : gifts) things.Add(PictureNames::GetIcon(gift->ItemType(), gift->id), CountItems(*gift));
        return things;
    }
    ItemCounts Plus(const ItemCounts& more, int times = 1) const {
        ItemCounts all = *this;
        for (const auto& [picture, number] : more) all[picture] += number * times;
        std::erase_if(all, [](const auto& one) { return one.second == 0; });
        return all;
    }
};
