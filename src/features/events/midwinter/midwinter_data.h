#pragma once
#include "design/goods/sale_bundle_item_data.h"
#include "features/events/exchange_page_ui.h"
#include "features/events/limited_purchases.h"
#include "features/events/live_event_data.h"
#include "features/quests/quest_records.h"
#include "features/quests/quest_set.h"

// Quests and victories bring snowflakes, which are exchanged for gifts and expire with the event. The daily quests end
// a day earlier: the last day is for exchanging only.
class MidwinterData : public LiveEventData {
public:
    static constexpr EventType TYPE{35};
    int snowflakes = 0;
    LimitedPurchases packs;

    MidwinterData() : LiveEventData("event_midwinter", TYPE) {}
    void DescribeSaved(SavedFields& saved) override;
    void InitData() override { *this = MidwinterData(); }

    static QuestSet& Quests();           // daily
    static QuestSet& MilestoneQuests();  // for the number of daily quests claimed
    bool HasQuests() const;
    void Refresh();  // begins a new run or day if due
    int64_t SecondsToNextDay() const { return m_dailyQuests.SecondsLeft(); }

    // Gives the snowflakes for a victory. Returns null if there are none, or no more today.
    std::shared_ptr<BaseItem> GiveSnowflakes();

    static Rows<SaleBundleItemData> Packs();  // ItemPacks and SkinPacks
    static const Rows<SaleBundleItemData>& ItemPacks();
    static const Rows<SaleBundleItemData>& SkinPacks();
    std::vector<ExchangeOffer> Offers() const;
    void AddExchange(int offer);

private:
    friend struct MidwinterQuests;
    PeriodicQuests m_dailyQuests;
    std::map<int, QuestProgress> m_milestones;
    std::map<int, int> m_exchanged;  // number of exchanges, by offer
    int m_snowflakesToday = 0;
};
