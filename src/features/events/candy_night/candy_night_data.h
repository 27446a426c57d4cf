#pragma once
#include "base/types/item_type.h"
#include "features/events/tower_event_data.h"

// Goblins carry candy that night.
class CandyNightData : public TowerEventData {
public:
    static constexpr Kind KIND{.event = EventType::NEW_HALLOWEEN_EVENT,
                               .scene = "NewHalloweenScene",
                               .token = ItemType::HALLOWEEN_CANDY,
                               .maps = LocalDataType::NEW_HALLOWEEN_MAP_DATA,
                               .worth = LocalDataType::NEW_HALLOWEEN_MAP_GIFT_DATA,
                               .floors = LocalDataType::NEW_HALLOWEEN_SHOP_EXCHANGE,
                               .packs = LocalDataType::NEW_HALLOWEEN_BUNDLE,
                               .sold = ItemType::HalloweenShopBundle,
                               .video = AdsPlacementType::NEW_HALLOWEEN_BUNDLE,
                               .soldSource = "halloween_shop",
                               .packSource = "halloween_shop_exchange",
                               .towerSource = "halloween_shop_exchange"};
    CandyNightData() : TowerEventData("event_candy_night", KIND) {}
    void DescribeSaved(SavedFields& saved) override;
};
