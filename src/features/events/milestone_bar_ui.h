#pragma once
#include "screens/rewards/reward_item_ui.h"
#include "ui/button.h"
#include "ui/progress_bar.h"

// A gift on the way up a ladder.
struct Milestone {
    int target;
    Gifts gifts;  // as the table writes them
    bool isTaken;
};

class MilestoneUI : public Component {
public:
    Ref<Node> ready, taken;
    Ref<RewardItemUI> gift;
    Ref<Text> points;
    FIELDS(Component, ready, taken, gift, points)
    void Show(const Milestone& step, int reached);
};

// Gifts along a bar. They stand at equal distances, whatever they ask. One button gives the lowest that waits.
class MilestoneBarUI : public Component {
public:
    Ref<Node> milestones, milestoneCell;  // stepCell: a template
    Ref<ProgressBar> bar;
    Ref<Text> reached;
    Ref<Button> claim;
    FIELDS(Component, milestones, milestoneCell, bar, reached, claim)
    OPERATIONS(Component, Claim)

    Event<int> claimRequested;  // the place of the step that he wants
    void Show(const std::vector<Milestone>& steps, int reached);
    void Claim() { claimRequested.Raise(m_next); }

private:
    int m_next = 0;
};
