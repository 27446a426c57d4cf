#pragma once
#include "gifts.h"

// A quest. Each of its lines is a step with a required count and a reward.
class QuestItemData : public BaseItemData {
public:
    int itemId = 0;
    int order = 0;  // quests with a higher order are listed first
    int limit = 0;  // how often the quest can be claimed; 0: each step once, and see IsRepeating
    std::string description;
    std::string goal;            // action and target, as QuestKind names them: "KILL ENEMY"
    std::vector<int> counts;     // by step
    std::vector<int> targetIds;  // ids of valid targets; empty: all. Most kinds use only the first id
    std::vector<Gifts> stepRewards;
    int loop = 0;

    void ParseData(const Row& row) override;
    void AddData(const Row& row) override;
    bool HasGoal(std::string_view what) const;     // "KILL ENEMY", or "KILL" for any target
    bool IsRepeating() const { return loop > 0; }  // the last step can be claimed again and again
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
