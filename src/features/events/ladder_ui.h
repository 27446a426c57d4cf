#pragma once
#include "screens/rewards/reward_item_ui.h"
#include "ui/button.h"
#include "ui/progress_bar.h"

// A gift on the way up a ladder.
struct LadderStep {
    int target;
    Gifts gifts;  // as the table writes them
    bool isTaken;
};

class LadderStepUI : public Component {
public:
    Ref<Node> ready, taken;
    Ref<RewardItemUI> gift;
    Ref<Text> points;
    FIELDS(Component, ready, taken, gift, points)
    void Show(const LadderStep& step, int reached);
};

// Gifts along a bar. They stand at equal distances, whatever they ask. One button gives the lowest that waits.
class LadderUI : public Component {
public:
    Ref<Node> steps, stepCell;  // stepCell: a template
    Ref<ProgressBar> bar;
    Ref<Text> reached;
    Ref<Button> claim;
    FIELDS(Component, steps, stepCell, bar, reached, claim)
    OPERATIONS(Component, Claim)

    Event<int> claimed;  // the place of the step that he wants
    void Show(const std::vector<LadderStep>& ladder, int reached);
    void Claim() { claimed.Raise(m_next); }

private:
    int m_next = 0;
};
