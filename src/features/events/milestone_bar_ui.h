#pragma once
#include "screens/rewards/reward_item_ui.h"
#include "ui/button.h"
#include "ui/progress_bar.h"

// A gift for reaching a number of points.
struct Milestone {
    int target;
    Gifts gifts;  // may contain placeholders
    bool isTaken;
};

class MilestoneUI : public Component {
public:
    Ref<Node> ready, taken;
    Ref<RewardItemUI> gift;
    Ref<Text> points;
    FIELDS(Component, ready, taken, gift, points)
    void Show(const Milestone& step, int count);
};

// A bar with milestones at equal distances, whatever their targets. The button claims the first one that is not taken.
class MilestoneBarUI : public Component {
public:
    Ref<Node> milestones, milestoneCell;  // milestoneCell: a template
    Ref<ProgressBar> bar;
    Ref<Text> reached;
    Ref<Button> claim;
    Ref<Node> allTaken;  // replaces the button in the end
    FIELDS(Component, milestones, milestoneCell, bar, reached, claim, allTaken)
    OPERATIONS(Component, Claim)

    Event<int> claimRequested;  // the milestone's index
    void Show(const std::vector<Milestone>& steps, int count);
    void Claim() { claimRequested.Raise(m_next); }

private:
    int m_next = 0;
};
