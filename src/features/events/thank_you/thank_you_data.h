#pragma once
#include "features/events/live_event_data.h"
#include "features/quests/quest_records.h"
#include "features/quests/quest_set.h"

// Refunds part of what the player spends. Milestones bring gifts for the number of refunds claimed.
class ThankYouData : public LiveEventData {
public:
    static constexpr EventType TYPE{5};
    PeriodicQuests dailyProgress;
    std::map<int, QuestProgress> milestoneProgress;

    ThankYouData() : LiveEventData("event_thank_you", TYPE) {}
    void DescribeSaved(SavedFields& saved) override;
    void InitData() override { *this = ThankYouData(); }
    void Refresh();  // begins a new run or day if due

    static QuestSet& Quests();  // daily
    static QuestSet& MilestoneQuests();
};
