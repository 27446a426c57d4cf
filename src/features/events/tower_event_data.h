#pragma once
#include "base/types/ads_type.h"
#include "design/design_table.h"
#include "design/goods/sale_bundle_item_data.h"
#include "exchange_tower.h"
#include "limited_purchases.h"
#include "live_event_data.h"
#include "token_earnings.h"

// A live event with a token of its own: battles bring tokens, and the player exchanges them for goods in an
// ExchangeTower.
class TowerEventData : public LiveEventData {
public:
    struct Config {
        EventType event;
        const char* scene;
        ItemType token;
        const DesignTable<EventMapData>& mapGroups;  // see TokenEarnings
        const DesignTable<EventMapRewardData>& drops;
        const DesignTable<GroupItemData<ShopExchangeItemData>>& floors;
        const DesignTable<SaleBundleItemData>& packs;
        ItemType paidPackType;            // of packs sold for money
        AdsPlacementType videoPlacement;  // of packs that cost a video
        // Names in analytics: of packs sold for money, of other packs, and of the tower.
        const char *paidPackSource, *packSource, *towerSource;
        const char* enemyLook = nullptr;  // see LiveEvent
    };
    void DescribeSaved(SavedFields& saved) override;

    const Config& GetConfig() const { return *m_config; }
    const Rows<SaleBundleItemData>& Packs() const { return m_config->packs.All(); }

    int balance = 0;
    TokenEarnings earnings;
    LimitedPurchases packs;
    ExchangeTower tower;

    void BeginDay();
    void AddBattleTokens(BattleResult& battle);
    BaseItem CollectTokens();  // adds the earnings to the balance
    int CountFreePacks() const;
    virtual int CountUnclaimed() const { return (earnings.Uncollected() > 0) + CountFreePacks(); }

protected:
    TowerEventData(std::string sectionKey, const Config& config)
        : LiveEventData(std::move(sectionKey), config.event), m_config(&config) {}
    void ResetRun() override;
    void Resume(const std::string& record) override;
    virtual int BonusTokens() const { return 0; }  // for each battle that brings tokens

private:
    const Config* m_config;
};
