#pragma once
#include "base/types/ads_type.h"
#include "battle_harvest.h"
#include "design/design_table.h"
#include "design/goods/sale_bundle_item_data.h"
#include "exchange_tower.h"
#include "limited_purchases.h"
#include "live_event_data.h"

// A live event with a token of its own: won battles bring it, and a tower exchanges it for better things.
class TowerEventData : public LiveEventData {
public:
    struct Kind {
        EventType event;
        const char* scene;
        ItemType token;
        const DesignTable<GroupIdMapData>& maps;  // see BattleHarvest
        const DesignTable<GiftDropOnMapEventData>& worth;
        const DesignTable<GroupItemData<ShopExchangeItemData>>& floors;
        const DesignTable<SaleBundleItemData>& packs;
        ItemType sold;                                      // what packs for money are
        AdsPlacementType video;                             // that pays for a pack
        const char *soldSource, *packSource, *towerSource;  // in the statistics: for money, other packs, the tower
        const char* look = nullptr;                         // see LiveEvent
    };
    void DescribeSaved(SavedFields& saved) override;
    void InitData() override;

    const Kind& GetKind() const { return *m_kind; }
    const Rows<SaleBundleItemData>& Packs() const { return m_kind->packs.All(); }

    int balance = 0;
    BattleHarvest harvest;
    LimitedPurchases packs;
    ExchangeTower tower;

    void BeginDay();
    void Bring(BattleResult& battle);
    BaseItem Fetch();  // what battles have brought is his now
    int CountFreePacks() const;
    virtual int CountWaiting() const { return (harvest.Waiting() > 0) + CountFreePacks(); }

protected:
    TowerEventData(std::string sectionKey, const Kind& kind)
        : LiveEventData(std::move(sectionKey), kind.event), m_kind(&kind) {}
    void BeginRun() override;
    virtual int Extra() const { return 0; }  // for each battle that brings something

private:
    const Kind* m_kind;
};
