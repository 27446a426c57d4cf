#include "milestone_bar_ui.h"

#include "screens/cells.h"

REGISTER_COMPONENT(MilestoneUI)
REGISTER_COMPONENT(MilestoneBarUI)

void MilestoneUI::Show(const Milestone& step, int reached) {
    ready->SetActive(!step.isTaken && reached >= step.target);
    taken->SetActive(step.isTaken);
    gift->SetData(step.gifts);
    points->SetPlainText(std::to_string(step.target));
}

void MilestoneBarUI::Show(const std::vector<Milestone>& ladder, int count) {
    const auto cells = GetCells<MilestoneUI>(*milestones, *milestoneCell, ladder.size());
    for (size_t i = 0; i < cells.size(); ++i) cells[i]->Show(ladder[i], count);
    reached->SetPlainText(std::to_string(count));

    float passed = 0;
    int from = 0;
    for (const Milestone& step : ladder) {
        const int to = std::max(step.target, from + 1);
        passed += std::clamp(float(count - from) / float(to - from), 0.f, 1.f);
        from = to;
    }
    bar->Set(ladder.empty() ? 0 : passed / float(ladder.size()), true);

    const auto next = std::ranges::find(ladder, false, &Milestone::isTaken);
    m_next = int(next - ladder.begin());
    claim->interactable = next != ladder.end() && count >= next->target;
    claim->GetNode().name = "Claim_" + std::to_string(m_next);
}
