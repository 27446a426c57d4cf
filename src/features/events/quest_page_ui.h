#pragma once
#include "features/quests/quest_row_ui.h"
#include "features/quests/quest_set.h"
#include "milestone_bar_ui.h"

// Shows each quest as a milestone.
void ShowMilestones(MilestoneBarUI& bar, const std::vector<Quest*>& steps);

// The quests of an event, one row each, where the player claims the rewards. There may be a milestone bar above.
class QuestPageUI : public Component {
public:
    Ref<Node> rows, rowCell;  // rowCell: a template
    Ref<MilestoneBarUI> milestoneBar;
    Ref<Text> hint;      // explains how to reach the milestones
    std::string source;  // name in analytics
    FIELDS(Component, rows, rowCell, milestoneBar, hint, source)

    void Show(const QuestSet& quests, const std::vector<std::shared_ptr<Quest>>& upcoming = {});
    void Show(const QuestSet& quests, const QuestSet& steps);

protected:
    void OnDisable() override;

private:
    void Claim(Quest& quest);
    void ClaimMilestone(int index);
    const QuestSet* m_milestones = nullptr;
};
