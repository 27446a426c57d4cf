#pragma once
#include "quest_event_data.h"

class ThreeGoalsData : public QuestEventData {  // for beginners, once
public:
    static const Kind KIND;
    ThreeGoalsData() : QuestEventData(KIND) {}
    bool IsEndless() const override { return true; }
};

// Who stays a while gets something, once a day: the next stay is offered on another day. VIPs get more for many of
// them.
class StayingDaysData : public QuestEventData {
public:
    static const Kind KIND;
    StayingDaysData() : QuestEventData(KIND) {}
    void DescribeSaved(SavedFields& saved) override;
    void InitData() override;
    Rows<QuestItemData> QuestRows() const override;            // without what comes later or never
    std::vector<std::shared_ptr<Quest>> QuestsToCome() const;  // those, as far as there is time for them
    void Refresh() override;

private:
    int64_t m_day = 0;
    LivedTime m_days;
    int m_stay = 0;  // that of this day
};

class SpendingDaysData : public QuestEventData {  // part of the day's gems and crystals comes back
public:
    static const Kind KIND;
    SpendingDaysData() : QuestEventData(KIND) {}
};
