#include "milestone_bar_ui.h"

#include "screens/cells.h"

REGISTER_COMPONENT(MilestoneUI)
REGISTER_COMPONENT(MilestoneBarUI)

void MilestoneUI::Show(const Milestone& step, int count) {
    ready->SetActive(!step.isTaken && count >= step.target);
    taken->SetActive(step.isTaken);
    gift->SetData(step.gifts);
    points->SetPlainText(std::to_string(step.target));
}

void MilestoneBarUI::Show(const std::vector<Milestone>& steps, int count) {
    const auto cells = GetCells<MilestoneUI>(*milestones, *milestoneCell, steps.size());
    for (size_t i = 0; i < cells.size(); ++i) cells[i]->Show(steps[i], count);
    reached->SetPlainText(std::to_string(count));

    float filled = 0;
    int from = 0;
    for (const Milestone& step : steps) {
        const int to = std::max(step.target, from + 1);
        filled += std::clamp(float(count - from) / float(to - from), 0.f, 1.f);
        from = to;
    }
    bar->Set(steps.empty() ? 0 : filled / float(steps.size()), true);

    const auto next = std::ranges::find(steps, false, &Milestone::isTaken);
    m_next = int(next - steps.begin());
    claim->interactable = next != steps.end() && count >= next->target;
    claim->GetNode().name = "Claim_" + std::to_string(m_next);
    claim->GetNode().SetActive(next != steps.end());
    allTaken->SetActive(next == steps.end());
}
