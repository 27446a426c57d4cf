#include "ladder_ui.h"

#include "screens/cells.h"

REGISTER_COMPONENT(LadderStepUI)
REGISTER_COMPONENT(LadderUI)

void LadderStepUI::Show(const Quest& step) {
    ready->SetActive(step.CanReceive());
    taken->SetActive(step.IsReceived());
    gift->SetData(step.Rewards());
    points->WritePlain(std::to_string(step.Target()));
}

void LadderUI::Show(const QuestSet& set) {
    const auto& quests = set.Quests();
    const auto cells = Cells<LadderStepUI>(*steps, *stepCell, quests.size());
    for (size_t i = 0; i < cells.size(); ++i) cells[i]->Show(*quests[i]);

    int count = 0;  // a step that is taken counts no further
    for (const auto& quest : quests) count = std::max(count, quest->Count());
    reached->WritePlain(std::to_string(count));

    float passed = 0;
    int from = 0;
    for (const auto& quest : quests) {
        const int to = std::max(quest->Target(), from + 1);
        passed += std::clamp(float(count - from) / float(to - from), 0.f, 1.f);
        from = to;
    }
    bar->Set(quests.empty() ? 0 : passed / float(quests.size()), true);

    const auto next = std::ranges::find_if(quests, [](const auto& quest) { return !quest->IsReceived(); });
    m_next = next == quests.end() ? nullptr : next->get();
    claim->interactable = m_next && m_next->CanReceive();
    claim->GetNode().name = "Claim_" + std::to_string(next - quests.begin());
}

void LadderUI::Claim() {
    if (m_next) Claimed.Raise(*m_next);
}
