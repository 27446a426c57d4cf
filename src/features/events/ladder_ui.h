#pragma once
#include "features/quests/quest_set.h"
#include "screens/rewards/reward_item_ui.h"
#include "ui/button.h"
#include "ui/progress_bar.h"

// A gift on the way up a ladder.
class LadderStepUI : public Component {
public:
    Ref<Node> ready, taken;
    Ref<RewardItemUI> gift;
    Ref<Text> points;
    FIELDS(Component, ready, taken, gift, points)
    void Show(const Quest& step);
};

// Quests that all count the same, each one further than the last, as gifts along a bar. They stand at equal distances,
// whatever they ask. One button gives the lowest that waits.
class LadderUI : public Component {
public:
    Ref<Node> steps, stepCell;  // stepCell: a template
    Ref<ProgressBar> bar;
    Ref<Text> reached;
    Ref<Button> claim;
    FIELDS(Component, steps, stepCell, bar, reached, claim)
    OPERATIONS(Component, Claim)

    Event<Quest&> Claimed;  // he wants the gift
    void Show(const QuestSet& quests);
    void Claim();

private:
    Ref<Quest> m_next;
};
