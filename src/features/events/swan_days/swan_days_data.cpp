#include "swan_days_data.h"

#include "battle/battle.h"
#include "battle/heroes/base_hero_data_module.h"
#include "design/goods/gift_list_data.h"
#include "design/row_count_check.h"
#include "features/events/tower_event.h"
#include "player/progress.h"
#include "screens/item_icon.h"

REGISTER_SECTION(SwanDaysData, .cloud = "sd", .event = "SWAN_DAYS", .load = 262)

static const DesignTable swanMaps("EventDataLoader/vudezedGroupMapId", EachLine<EventMapData>());
static const DesignTable swanDrops("EventDataLoader/vudezedGiftDropOnMap",
                                   ItemsById<EventMapRewardData>(RemoveEmpty(&EventMapRewardData::rewards)));
static const DesignTable swanFloors("EventDataLoader/vudezedShopExchange", GroupedItems<ShopExchangeItemData>());
static const DesignTable<SaleBundleItemData> swanPacks("EventDataLoader/vudezedBundle");
static const DesignTable blessings("EventDataLoader/vudezedBlessingBuff", EachLine<StatBuffData>());

static const DesignTable swanLevels("EventDataLoader/vudezedBattlePassLevelConfig", ValueColumn<int>("level"));
static const DesignTable<GiftListData> swanGifts("EventDataLoader/vudezedBattlePassFreeReward");
static const DesignTable<GiftListData> swanPaidGifts("EventDataLoader/vudezedBattlePassPremiumReward");
static const RowCountCheck swanTrack(swanLevels, {swanGifts, swanPaidGifts});
static const DesignTable<SaleBundleItemData> swanPasses("EventDataLoader/vudezedBattlePassBundle");

const TowerEventData::Config SwanDaysData::CONFIG{.event = EventType(65),
                                                  .scene = "VudezedEventScene",
                                                  .token = ItemType::VUDEZED_STAR,
                                                  .mapGroups = swanMaps,
                                                  .drops = swanDrops,
                                                  .floors = swanFloors,
                                                  .packs = swanPacks,
                                                  .paidPackType = ItemType::VUDEZED_EVENT_BUNDLE,
                                                  .videoPlacement = AdsPlacementType::VUDEZED_EVENT_BUNDLE,
                                                  .paidPackSource = "source_vudezed_event_shop",
                                                  .packSource = "source_vudezed_event_shop",
                                                  .towerSource = "source_vudezed_event_exchange_shop"};

static SwanDaysData& Swans() { return Profile<SwanDaysData>(); }

static const TowerEvent<SwanDaysData> swanDays;
static const ItemIcon star(ItemType::VUDEZED_STAR, "Icons/items/hero_star");
static const ItemIcon passIcon(ItemType::VUDEZED_BATTLE_PASS, "Icons/events/swan_days");
static const GrantHandler pass(ItemType::VUDEZED_BATTLE_PASS, [](const Grant& grant) {
    Swans().GrantPass();
    grant.Log();
});
static const PurchaseHandler passes(ItemType::VUDEZED_BATTLE_PASS,
                                    {.source = SwanDaysData::PASS_SOURCE, .canBuy = [](const ShopItemData&) {
                                         return Swans().IsOpen() && !Swans().HasPass();
                                     }});

// No buffs in the cup and in trials, where all players have the same chances.
static const bool isSwanBuffRegistered = [] {
    BaseHeroDataModule::buffProviders.push_back([](int hero, GameMode mode) {
        const bool isFair = mode == GameMode::HERO_TRIAL || mode == GameMode::TOURNAMENT;
        if (hero != SwanDaysData::HERO || isFair || !Swans().IsRunning()) return BaseHeroDataModule::Buffs();
        return blessings.All();
    });
    return true;
}();

void SwanDaysData::DescribeSaved(SavedFields& saved) {
    TowerEventData::DescribeSaved(saved);
    saved("05", m_pass);
}

int SwanDaysData::BonusTokens() const {
    return std::ranges::count(Battle::Current().setup.heroes, HERO) > 0 ? STARS_WITH_HERO : 0;
}

int SwanDaysData::CountUnclaimed() const {
    return earnings.Uncollected() + CountFreePacks() + !GiftTrack::UnclaimedSlots().empty();
}

// ---- The hero's pass

int SwanDaysData::HeroLevel() {
    const HeroItem* hero = Profile<Progress>().GetHeroItem(HERO);
    return hero && hero->IsUnlocked() ? hero->level : 0;
}

std::shared_ptr<const SaleBundleItemData> SwanDaysData::PassOffer() { return swanPasses[0]; }

void SwanDaysData::GrantPass() {
    m_pass.hasPass = true;
    SaveChange();
}

int SwanDaysData::StepCount() const { return swanLevels.Size(); }

int SwanDaysData::Goal(int step) const { return swanLevels[step]->value; }

Gifts SwanDaysData::GiftsAt(Slot slot) const {
    const auto& table = slot.row == FREE ? swanGifts : swanPaidGifts;
    return slot.step < table.Size() ? table[slot.step]->GetGifts() : Gifts();
}

void SwanDaysData::SetTaken(Slot slot) {
    m_pass.SetTaken(slot.row, Goal(slot.step));
    SaveSoon();
}
