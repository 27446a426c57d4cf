#pragma once
#include "gifts.h"

// A quest with its steps, a line each: how many it takes and what they bring.
class QuestItemData : public BaseItemData {
public:
    int itemId = 0, order = 0, limit = 0;  // order: the highest comes first
    std::string description;
    std::string goal;            // what is done, and with whom, in the words of a QuestKind: "KILL ENEMY"
    std::vector<int> counts;     // by step
    std::vector<int> targetIds;  // ids that count, for most kinds the first alone; none: all
    std::vector<Gifts> stepRewards;
    int loop = 0;

    void ParseData(const Row& row) override;
    void AddData(const Row& row) override;
    bool HasGoal(std::string_view what) const;                               // "KILL ENEMY", or "KILL" whoever it is
    bool IsRepeating() const { return loop > 0; }                            // begins anew after its last step
    const std::vector<Gifts>& GetRawRewards() const { return stepRewards; }  // one list a step
};

class SevenDayQuestItemData : public QuestItemData {
public:
    int dayIndex = 0;
    void ParseData(const Row& row) override;
};

class PassQuestItemData : public QuestItemData {
public:
    int weeklyIndex = 0;
    void ParseData(const Row& row) override;
};
