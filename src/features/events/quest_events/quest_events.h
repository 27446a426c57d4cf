#pragma once
#include "quest_event_data.h"

class ThreeGoalsData : public QuestEventData {  // for beginners
public:
    static const Config CONFIG;
    ThreeGoalsData() : QuestEventData(CONFIG) {}
    bool IsEndless() const override { return true; }
};

// Rewards time spent in the game, with one quest a day. VIPs get more for completing several of these quests.
class StayingDaysData : public QuestEventData {
public:
    static const Config CONFIG;
    StayingDaysData() : QuestEventData(CONFIG) {}
    void DescribeSaved(SavedFields& saved) override;
    void InitData() override { *this = StayingDaysData(); }
    Rows<QuestItemData> QuestRows() const override;              // without later and unreachable quests
    std::vector<std::shared_ptr<Quest>> UpcomingQuests() const;  // later quests that can still open before the end
    void Refresh() override;

private:
    int64_t m_day = 0;
    ConsumedTime m_days;
    int m_todaysQuest = 0;  // quest ID; the quests of later days have higher IDs
};

class SpendingDaysData : public QuestEventData {  // returns part of the gems and crystals spent each day
public:
    static const Config CONFIG;
    SpendingDaysData() : QuestEventData(CONFIG) {}
};
