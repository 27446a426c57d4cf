#pragma once
#include "features/quests/quest_row_ui.h"
#include "features/quests/quest_set.h"
#include "milestone_bar_ui.h"

// Quests as steps of a ladder.
void ShowMilestones(MilestoneBarUI& bar, const std::vector<Quest*>& steps);

// The quests of an event, a row each; above them a ladder, where there is one. Whoever has finished one takes its
// reward here.
class QuestPageUI : public Component {
public:
    Ref<Node> rows, rowCell;  // rowCell: a template
    Ref<MilestoneBarUI> milestoneBar;
    Ref<Text> hint;      // how one gets up there
    std::string source;  // in the statistics
    FIELDS(Component, rows, rowCell, milestoneBar, hint, source)

    void Show(const QuestSet& quests, const std::vector<std::shared_ptr<Quest>>& upcoming = {});
    void Show(const QuestSet& quests, const QuestSet& steps);

private:
    void Claim(Quest& quest);
    void ClaimMilestone(int index);
    const QuestSet* m_milestones = nullptr;
};
