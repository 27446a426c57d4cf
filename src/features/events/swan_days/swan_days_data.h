#pragma once
#include "base/types/hero_type.h"
#include "base/types/item_type.h"
#include "features/events/tower_event_data.h"

// Days in honour of one hero: with her more stars are won, and she fights better.
class SwanDaysData : public TowerEventData {
public:
    static constexpr int HERO = int(HeroType::Vudezed), STARS_WITH_HER = 2;
    static constexpr Kind KIND{.event = EventType::VUDEZED_EVENT,
                               .token = ItemType::VUDEZED_STAR,
                               .maps = LocalDataType::VUDEZED_GROUP_MAP_ID_DATA,
                               .worth = LocalDataType::VUDEZED_MAP_GIFT_DATA,
                               .floors = LocalDataType::VUDEZED_SHOP_EXCHANGE,
                               .packs = LocalDataType::VUDEZED_BUNDLE,
                               .sold = ItemType::VUDEZED_EVENT_BUNDLE,
                               .video = AdsPlacementType::VUDEZED_EVENT_BUNDLE,
                               .soldSource = "source_vudezed_event_shop",
                               .packSource = "source_vudezed_event_shop",
                               .towerSource = "source_vudezed_event_exchange_shop"};
    SwanDaysData() : TowerEventData("event_swan_days", KIND) {}

protected:
    int Extra() const override;
};
