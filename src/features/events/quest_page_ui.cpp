#include "quest_page_ui.h"

#include "base/build_settings.h"
#include "features/quests/quest_lists.h"
#include "screens/cells.h"
#include "screens/popups.h"
#include "ui/canvas.h"
#include "ui/scroll_view.h"

REGISTER_COMPONENT(QuestPageUI)

void ShowMilestones(MilestoneBarUI& bar, const std::vector<Quest*>& steps) {
    std::vector<Milestone> all;
    int reached = 0;  // the highest count, since claimed quests stop counting
    for (const Quest* step : steps) {
        all.push_back({step->RequiredCount(), step->Rewards(), step->IsClaimed()});
        reached = std::max(reached, step->Count());
    }
    bar.Show(all, reached);
}

void QuestPageUI::Show(const QuestSet& set, const std::vector<std::shared_ptr<Quest>>& upcoming) {
    std::vector<Quest*> quests = set.Sorted(upcoming);
    std::ranges::stable_partition(quests, [](const Quest* quest) { return QuestLists::IsListCompletionQuest(*quest); });
    const auto cells = GetCells<QuestRowUI>(*rows, *rowCell, quests.size());
    for (size_t i = 0; i < cells.size(); ++i) {
        cells[i]->GetNode().name = "Quest_" + std::to_string(quests[i]->Id());
        cells[i]->Show(*quests[i]);
        cells[i]->claimRequested.Set<&QuestPageUI::Claim>(this);
    }
}

void QuestPageUI::Show(const QuestSet& quests, const QuestSet& steps) {
    Show(quests);
    m_milestones = &steps;
    std::vector<Quest*> all;
    for (const auto& step : steps.Quests()) all.push_back(step.get());
    ShowMilestones(*milestoneBar, all);
    hint->SetValues({BuildSettings::Instance().numberIncreaseOne});
    hint->GetNode().SetActive(!quests.Quests().empty());
    milestoneBar->claimRequested.Set<&QuestPageUI::ClaimMilestone>(this);
}

// When the player leaves its tab, the list returns to the top, where the quests to claim stand. It keeps its place
// while another screen covers the event.
void QuestPageUI::OnDisable() {
    if (GetNode().GetInParents<Canvas>()->IsActive()) rows->GetInParents<ScrollView>()->SetOffset({});
}

void QuestPageUI::ClaimMilestone(int index) {
    if (size_t(index) < m_milestones->Quests().size())
        m_milestones->Quests()[size_t(index)]->Claim(source, [](const Gifts& gifts) { Popups::ShowGifts(gifts); });
}

void QuestPageUI::Claim(Quest& quest) { QuestRowUI::ClaimAll(quest, quest.GetSet().Sorted(), source); }
