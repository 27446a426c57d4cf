#pragma once
#include "ui/text.h"
#include "ui/toggle.h"

class Quest;

// A day above a list of quests: locked, with something to claim, done, or missed and pale.
class QuestDayTabUI : public Component {
public:
    Ref<Text> title;
    Ref<Node> badge, taken, lock;
    FIELDS(Component, title, badge, taken, lock)
    void Show(int number, const std::vector<Quest*>& quests, bool isOpen);  // number: from 1
};
