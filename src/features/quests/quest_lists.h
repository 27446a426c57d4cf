#pragma once
#include "quest_set.h"

// The three lists of the quest board, as its tabs stand.
class QuestLists {
public:
    enum List { DAILY, WEEKLY, LASTING };  // players know the last one as feats
    static QuestSet& Get(List list);
    // Begins a new day and week where one is due. True: one was.
    static bool Refresh();
    static int64_t SecondsLeft(List list);  // negative for the one that never ends
    static bool CanReceive(List list);      // those of single maps are not shown, and do not count
    static std::vector<Quest*> ShownQuests(List list);
    static bool IsMapQuest(const Quest& quest);
    static bool IsCompleteAllQuest(const Quest& quest);  // the one for having done the others
};
