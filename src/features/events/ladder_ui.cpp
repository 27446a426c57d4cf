#include "ladder_ui.h"

#include "screens/cells.h"

REGISTER_COMPONENT(LadderStepUI)
REGISTER_COMPONENT(LadderUI)

void LadderStepUI::Show(const LadderStep& step, int reached) {
    ready->SetActive(!step.isTaken && reached >= step.target);
    taken->SetActive(step.isTaken);
    gift->SetData(step.gifts);
    points->WritePlain(std::to_string(step.target));
}

void LadderUI::Show(const std::vector<LadderStep>& ladder, int count) {
    const auto cells = Cells<LadderStepUI>(*steps, *stepCell, ladder.size());
    for (size_t i = 0; i < cells.size(); ++i) cells[i]->Show(ladder[i], count);
    reached->WritePlain(std::to_string(count));

    float passed = 0;
    int from = 0;
    for (const LadderStep& step : ladder) {
        const int to = std::max(step.target, from + 1);
        passed += std::clamp(float(count - from) / float(to - from), 0.f, 1.f);
        from = to;
    }
    bar->Set(ladder.empty() ? 0 : passed / float(ladder.size()), true);

    const auto next = std::ranges::find(ladder, false, &LadderStep::isTaken);
    m_next = int(next - ladder.begin());
    claim->interactable = next != ladder.end() && count >= next->target;
    claim->GetNode().name = "Claim_" + std::to_string(m_next);
}
