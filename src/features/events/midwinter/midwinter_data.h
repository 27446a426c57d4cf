#pragma once
#include "design/goods/sale_bundle_item_data.h"
#include "features/events/exchange_page_ui.h"
#include "features/events/limited_purchases.h"
#include "features/events/live_event_data.h"
#include "features/quests/quest_records.h"
#include "features/quests/quest_set.h"

// Quests and victories bring snowflakes, which are swapped for gifts and melt with the event. The quests of the day
// stop a day earlier: the last one is for swapping.
class MidwinterData : public LiveEventData {
public:
    static constexpr EventType TYPE{35};
    int snowflakes = 0;
    LimitedPurchases packs;

    MidwinterData() : LiveEventData("event_midwinter", TYPE) {}
    void DescribeSaved(SavedFields& saved) override;
    void InitData() override;

    static QuestSet& Quests();           // of the day
    static QuestSet& MilestoneQuests();  // for having done many
    bool HasQuests() const;
    void Refresh();  // a new run, a new day
    int64_t SecondsToNextDay() const { return m_dailyQuests.SecondsLeft(); }

    // What a victory brings; none: nothing, or no more today.
    std::shared_ptr<BaseItem> GiveSnowflakes();

    static Rows<SaleBundleItemData> Packs();  // both of these:
    static const Rows<SaleBundleItemData>&ItemPacks(), &SkinPacks();
    std::vector<ExchangeOffer> Offers() const;
    void AddSwap(int offer);

private:
    friend struct MidwinterQuests;
    PeriodicQuests m_dailyQuests;
    std::map<int, QuestProgress> m_milestones;
    std::map<int, int> m_swapped;  // times, by offer
    int m_snowflakesToday = 0;
};
