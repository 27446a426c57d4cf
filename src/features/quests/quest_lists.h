#pragma once
#include "quest_set.h"

// The three lists of the quest board, in the order of its tabs.
class QuestLists {
public:
    enum List { DAILY, WEEKLY, LASTING };  // LASTING: the game calls them feats
    static QuestSet& Get(List list);
    // Begins a new day and week if due. Returns whether one has begun.
    static bool Refresh();
    static int64_t SecondsLeft(List list);  // negative for LASTING, which never ends
    static bool HasUnclaimed(List list);    // without the quests for single maps, which are not shown
    static std::vector<Quest*> ShownQuests(List list);
    static bool IsMapQuest(const Quest& quest);
    static bool IsListCompletionQuest(const Quest& quest);  // asks to complete the other quests on its list
};
