#include "rune_choice_scene.h"

#include "design/texts/phrases.h"
#include "rune_summary_ui.h"
#include "screens/cells.h"

REGISTER_COMPONENT(RuneChoiceScene)

std::string RuneChoiceScene::Details(int chosen) const {
    const auto* first = m_choice.items.empty() ? nullptr : dynamic_cast<const RuneItem*>(m_choice.items[0].get());
    return Phrases::GetText("popup/selected_rune_info",
                            {m_choice.count, (first ? first->star : 0) + 1, chosen, m_choice.count});
}

void RuneChoiceScene::ShowChosen() {
    ChoiceScene::ShowChosen();
    std::vector<std::pair<const RuneItem*, int>> kinds;  // each with the number of chosen runes
    const Gifts chosen = ChosenItems();
    for (const auto& item : chosen)
        if (const auto* rune = dynamic_cast<const RuneItem*>(item.get())) {
            const auto same = std::ranges::find(kinds, rune->id, [](const auto& kind) { return kind.first->id; });
            if (same == kinds.end()) kinds.emplace_back(rune, 1);
            else ++same->second;
        }
    hint->SetActive(kinds.empty());
    const auto cells = GetCells<RuneSummaryUI>(*summaries, *summaryCell, kinds.size());
    for (size_t i = 0; i < cells.size(); ++i) cells[i]->Show(*kinds[i].first, kinds[i].second);
}
