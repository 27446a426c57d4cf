#include "candy_night_data.h"

#include "features/events/tower_event.h"
#include "screens/item_icon.h"

REGISTER_SECTION(CandyNightData, .cloud = "cn", .event = "NEW_HALLOWEEN_EVENT", .load = 261)

static const DesignTable candyMaps("EventDataLoader/new_halloween_map_data", EachLine<EventMapData>());
static const DesignTable candyDrops("EventDataLoader/new_halloween_gift_map_data",
                                    ItemsById<EventMapRewardData>(RemoveEmpty(&EventMapRewardData::rewards)));
static const DesignTable candyFloors("EventDataLoader/new_halloween_shop_exchange",
                                     GroupedItems<ShopExchangeItemData>());
static const DesignTable<SaleBundleItemData> candyPacks("EventDataLoader/new_halloween_bundle");

const TowerEventData::Config CandyNightData::CONFIG{.event = EventType(64),
                                                    .scene = "NewHalloweenScene",
                                                    .token = ItemType::HALLOWEEN_CANDY,
                                                    .mapGroups = candyMaps,
                                                    .drops = candyDrops,
                                                    .floors = candyFloors,
                                                    .packs = candyPacks,
                                                    .paidPackType = ItemType::HalloweenShopBundle,
                                                    .videoPlacement = AdsPlacementType::NEW_HALLOWEEN_BUNDLE,
                                                    .paidPackSource = "halloween_shop",
                                                    .packSource = "halloween_shop_exchange",
                                                    .towerSource = "halloween_shop_exchange",
                                                    .enemyLook = "pumpkin"};

static const ItemIcon candy(ItemType::HALLOWEEN_CANDY, "Icons/items/candy");
static const TowerEvent<CandyNightData> candyNight;

void CandyNightData::DescribeSaved(SavedFields& saved) {
    TowerEventData::DescribeSaved(saved);
    saved.WriteOnly("HalloweenCandy", balance);
}
