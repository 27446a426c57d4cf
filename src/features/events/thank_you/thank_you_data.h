#pragma once
#include "features/events/live_event_data.h"
#include "features/quests/quest_records.h"
#include "features/quests/quest_set.h"

// Part of what the player spends comes back, and a gift for each of many such returns.
class ThankYouData : public LiveEventData {
public:
    static constexpr EventType TYPE{5};
    PeriodicQuests dailyProgress;
    std::map<int, QuestProgress> milestoneProgress;

    ThankYouData() : LiveEventData("event_thank_you", TYPE) {}
    void DescribeSaved(SavedFields& saved) override;
    void InitData() override;
    void Refresh();  // a new run, a new day

    static QuestSet& Quests();  // of the day
    static QuestSet& MilestoneQuests();
};
