#pragma once
#include "base/types/quest_type.h"
#include "gifts.h"

// A quest with its steps, a line each: how many it takes and what they bring.
class QuestItemData : public BaseItemData {
public:
    int ItemId = 0, Order = 0, Limit = 0;
    std::string Description;
    QUEST_TYPE QuestType = QUEST_TYPE::NONE;
    TARGET_TYPE TargetType = TARGET_TYPE::ENEMY;
    std::vector<int> Counts;   // by step
    std::vector<int> Victims;  // ids that count; none: all
    std::vector<Gifts> listRewards;
    int loop = 0;

    void ParseData(const Row& row) override;
    void AddData(const Row& row) override;
    bool IsLoop() const { return loop > 0; }                                 // begins anew after its last step
    const std::vector<Gifts>& GetRawRewards() const { return listRewards; }  // one list a step
};

class SevenDayQuestItemData : public QuestItemData {
public:
    int DayIndex = 0;
    void ParseData(const Row& row) override;
};

class BpWeeklyQuestItemData : public QuestItemData {
public:
    int WeeklyIndex = 0;
    void ParseData(const Row& row) override;
};
