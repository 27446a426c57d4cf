#include "swan_days_data.h"

#include "battle/battle.h"
#include "battle/heroes/base_hero_data_module.h"
#include "design/goods/gift_item_data.h"
#include "features/events/tower_event.h"
#include "player/progress.h"
#include "screens/item_icon.h"

REGISTER_SECTION(SwanDaysData, .cloud = "sd", .event = "SWAN_DAYS", .load = 262)

static const DesignTable swanMaps("EventDataLoader/vudezedGroupMapId", Each<GroupIdMapData>());
static const DesignTable swanWorth("EventDataLoader/vudezedGiftDropOnMap",
                                   Items<GiftDropOnMapEventData>(WithoutEmpty(&GiftDropOnMapEventData::rewards)));
static const DesignTable swanFloors("EventDataLoader/vudezedShopExchange", Floors<ShopExchangeItemData>());
static const DesignTable<SaleBundleItemData> swanPacks("EventDataLoader/vudezedBundle");
static const DesignTable blessings("EventDataLoader/vudezedBlessingBuff", Each<StatItemLocalData>());

static const auto filled = WithoutEmpty(&GiftItemLocalData::itemsData);
static const DesignTable swanLevels("EventDataLoader/vudezedBattlePassLevelConfig", Values<int>("level"));
static const DesignTable swanGifts("EventDataLoader/vudezedBattlePassFreeReward", Items<GiftItemLocalData>(filled));
static const DesignTable swanHolderGifts("EventDataLoader/vudezedBattlePassPremiumReward",
                                         Items<GiftItemLocalData>(filled));
static const DesignTable<SaleBundleItemData> swanPasses("EventDataLoader/vudezedBattlePassBundle");

const TowerEventData::Kind SwanDaysData::KIND{.event = EventType(65),
                                              .scene = "VudezedEventScene",
                                              .token = ItemType::VUDEZED_STAR,
                                              .maps = swanMaps,
                                              .worth = swanWorth,
                                              .floors = swanFloors,
                                              .packs = swanPacks,
                                              .sold = ItemType::VUDEZED_EVENT_BUNDLE,
                                              .video = AdsPlacementType::VUDEZED_EVENT_BUNDLE,
                                              .soldSource = "source_vudezed_event_shop",
                                              .packSource = "source_vudezed_event_shop",
                                              .towerSource = "source_vudezed_event_exchange_shop"};

static SwanDaysData& Swans() { return Profile<SwanDaysData>(); }

static const TowerEvent<SwanDaysData> swanDays;
static const ItemIcon star(ItemType::VUDEZED_STAR, "Icons/items/hero_star");
static const ItemIcon passIcon(ItemType::VUDEZED_BATTLE_PASS, "Icons/events/swan_days");
static const GrantTable pass(ItemType::VUDEZED_BATTLE_PASS, [](const Grant& grant) {
    Swans().SetHolder();
    grant.Log();
});
static const PurchaseTable passes(ItemType::VUDEZED_BATTLE_PASS,
                                  {.source = SwanDaysData::PASS_SOURCE, .canBuy = [](const ShopItemData&) {
                                       return Swans().IsOpen() && !Swans().IsHolder();
                                   }});

// The cup and trials are fair to all.
static const bool blesses = [] {
    BaseHeroDataModule::lenders.push_back([](int hero, GameMode mode) {
        const bool isFair = mode == GameMode::HERO_TRIAL || mode == GameMode::TOURNAMENT;
        if (hero != SwanDaysData::HERO || isFair || !Swans().IsOpen()) return BaseHeroDataModule::Buffs();
        return blessings.All();
    });
    return true;
}();

void SwanDaysData::DescribeSaved(SavedFields& saved) {
    TowerEventData::DescribeSaved(saved);
    saved("05", m_pass);
}

void SwanDaysData::InitData() {
    TowerEventData::InitData();
    m_pass.InitData();
}

int SwanDaysData::Extra() const {
    return std::ranges::count(Battle::Now().setup.heroes, HERO) > 0 ? STARS_WITH_HER : 0;
}

int SwanDaysData::CountWaiting() const { return harvest.Waiting() + CountFreePacks() + !GiftTrack::Waiting().empty(); }

// ---- Her pass

int SwanDaysData::HerLevel() {
    const HeroItem* hero = Profile<Progress>().GetHeroItem(HERO);
    return hero && hero->IsUnlock() ? hero->level : 0;
}

std::shared_ptr<const SaleBundleItemData> SwanDaysData::Pass() { return swanPasses[0]; }

void SwanDaysData::SetHolder() {
    m_pass.isHolder = true;
    Changed();
}

int SwanDaysData::Steps() const { return swanLevels.Size(); }

int SwanDaysData::Goal(int step) const { return swanLevels[step]->value; }

Gifts SwanDaysData::GiftsAt(Place place) const {
    const auto& table = place.row == FREE ? swanGifts : swanHolderGifts;
    return place.step < table.Size() ? table[place.step]->GetGifts() : Gifts();
}

void SwanDaysData::SetTaken(Place place) {
    m_pass.SetTaken(place.row, Goal(place.step));
    SaveSoon();
}
