#pragma once
#include "quest_event_data.h"

// Seven days of quests, which open one by one from the player's first visit on, and an eighth day for VIPs. Each day
// has one gift, for completing all of its quests.
class DayGroupsData : public QuestEventData {
public:
    static const Config CONFIG;
    DayGroupsData() : QuestEventData(CONFIG) {}
    void DescribeSaved(SavedFields& saved) override;
    void InitData() override { *this = DayGroupsData(); }
    Rows<QuestItemData> QuestRows() const override;  // of open days
    void Refresh() override;

    static int DayCount();
    static bool IsForVips(int day) { return day == DayCount() - 1; }
    int Today() const;  // from 0; may be past the last day
    int64_t SecondsToNextDay() const;
    bool IsDayOpen(int day) const;
    bool CanReach(int day) const;                                       // before the event ends
    std::vector<Quest*> QuestsOf(int day) const;                        // empty before the day is open
    std::vector<std::shared_ptr<Quest>> UpcomingQuests(int day) const;  // for display only; not updated by quest events
    bool IsTaken(int day) const;
    bool CanTake(int day) const;
    bool Take(int day);  // marks the day's gift as taken; false if it cannot be taken
    static Gifts GiftsOf(int day);
    int CountCompletedDays() const;  // without the day for VIPs
    int CountUnclaimed() const override;

protected:
    void SettleRun() override;

private:
    int64_t OpensAt(int day) const;
    int64_t m_startTime = 0;
};
