#pragma once
#include "features/events/live_event_data.h"
#include "features/quests/quest_set.h"

// The same quests on each of seven days. The rewards can be claimed until the event ends. VIPs get larger rewards.
class QuestWeekData : public LiveEventData {
public:
    static constexpr EventType TYPE{4};
    static constexpr int DAYS = 7;
    QuestWeekData() : LiveEventData("event_quest_week", TYPE) {}
    void DescribeSaved(SavedFields& saved) override {
        LiveEventData::DescribeSaved(saved);
        saved("10", m_days);
    }
    void InitData() override { *this = QuestWeekData(); }

    int Today() const;  // from 0; DAYS or more after the last day
    int64_t SecondsToNextDay() const;
    QuestProgress& ProgressOf(int day, int quest) { return GetOrAddProgress(m_days[day], quest); }
    static QuestSet& Quests(int day);
    static int CountUnclaimed();

private:
    std::map<int, std::map<int, QuestProgress>> m_days;
};
