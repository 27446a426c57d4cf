#pragma once
#include "gifts.h"

// A quest. Each of its lines is a step with a required count and a reward.
class QuestItemData : public BaseItemData {
public:
    // Higher orders come first. `limit` is the number of claims; 0: one for each step, without end if IsRepeating.
    int itemId = 0, order = 0, limit = 0;
    std::string description;
    std::string goal;            // action and target, as QuestKind names them: "KILL ENEMY"
    std::vector<int> counts;     // by step
    std::vector<int> targetIds;  // ids of valid targets; empty: all. Most kinds use only the first id
    std::vector<Gifts> stepRewards;
    int loop = 0;

    void ParseData(const Row& row) override;
    void AddData(const Row& row) override;
    bool HasGoal(std::string_view what) const;                               // "KILL ENEMY", or "KILL" for any target
    bool IsRepeating() const { return loop > 0; }                            // repeats its last step
    const std::vector<Gifts>& GetRawRewards() const { return stepRewards; }  // one list for each step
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
