#pragma once
#include "quest_event_data.h"

class ThreeGoalsData : public QuestEventData {  // for beginners, once
public:
    static const Config CONFIG;
    ThreeGoalsData() : QuestEventData(CONFIG) {}
    bool IsEndless() const override { return true; }
};

// Who stays a while gets something, once a day: the next stay is offered on another day. VIPs get more for many of
// them.
class StayingDaysData : public QuestEventData {
public:
    static const Config CONFIG;
    StayingDaysData() : QuestEventData(CONFIG) {}
    void DescribeSaved(SavedFields& saved) override;
    void InitData() override;
    Rows<QuestItemData> QuestRows() const override;              // without what comes later or never
    std::vector<std::shared_ptr<Quest>> UpcomingQuests() const;  // those, as far as there is time for them
    void Refresh() override;

private:
    int64_t m_day = 0;
    ConsumedTime m_days;
    int m_todaysQuest = 0;  // that of this day
};

class SpendingDaysData : public QuestEventData {  // part of the day's gems and crystals comes back
public:
    static const Config CONFIG;
    SpendingDaysData() : QuestEventData(CONFIG) {}
};
