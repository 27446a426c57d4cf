#include "candy_night_data.h"

#include "features/events/tower_event.h"
#include "screens/item_icon.h"

REGISTER_SECTION(CandyNightData, .cloud = "cn", .event = "NEW_HALLOWEEN_EVENT", .load = 261)

static const DesignTable candyMaps("EventDataLoader/new_halloween_map_data", Each<GroupIdMapData>());
static const DesignTable candyWorth("EventDataLoader/new_halloween_gift_map_data",
                                    Items<GiftDropOnMapEventData>(WithoutEmpty(&GiftDropOnMapEventData::rewards)));
static const DesignTable candyFloors("EventDataLoader/new_halloween_shop_exchange", Floors<ShopExchangeItemData>());
static const DesignTable<SaleBundleItemData> candyPacks("EventDataLoader/new_halloween_bundle");

const TowerEventData::Kind CandyNightData::KIND{.event = EventType(64),
                                                .scene = "NewHalloweenScene",
                                                .token = ItemType::HALLOWEEN_CANDY,
                                                .maps = candyMaps,
                                                .worth = candyWorth,
                                                .floors = candyFloors,
                                                .packs = candyPacks,
                                                .sold = ItemType::HalloweenShopBundle,
                                                .video = AdsPlacementType::NEW_HALLOWEEN_BUNDLE,
                                                .soldSource = "halloween_shop",
                                                .packSource = "halloween_shop_exchange",
                                                .towerSource = "halloween_shop_exchange",
                                                .look = "pumpkin"};

static const ItemIcon candy(ItemType::HALLOWEEN_CANDY, "Icons/items/candy");
static const TowerEvent<CandyNightData> candyNight;

void CandyNightData::DescribeSaved(SavedFields& saved) {
    TowerEventData::DescribeSaved(saved);
    saved.WriteOnly("HalloweenCandy", balance);
}
