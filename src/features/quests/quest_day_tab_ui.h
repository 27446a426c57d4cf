#pragma once
#include "ui/text.h"
#include "ui/toggle.h"

class Quest;

// The tab for one day of quests. It shows whether the day is locked, has rewards to claim, is done or was missed.
class QuestDayTabUI : public Component {
public:
    Ref<Text> title;
    Ref<Node> badge, taken, lock;
    FIELDS(Component, title, badge, taken, lock)
    void Show(int number, const std::vector<Quest*>& quests, bool isOpen);  // number: from 1
};
