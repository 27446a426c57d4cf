#include "rune_choice_scene.h"

#include "design/texts/phrases.h"
#include "rune_sum_ui.h"
#include "screens/cells.h"

REGISTER_COMPONENT(RuneChoiceScene)

std::string RuneChoiceScene::Details(int chosen) const {
    const auto* first = m_data.DataSelect.empty() ? nullptr : dynamic_cast<const RuneItem*>(m_data.DataSelect[0].get());
    return Phrases::GetText("popup/selected_rune_info",
                            {m_data.NumberLimit, (first ? first->Star : 0) + 1, chosen, m_data.NumberLimit});
}

void RuneChoiceScene::ShowChosen() {
    ChoiceScene::ShowChosen();
    std::vector<std::pair<const RuneItem*, int>> kinds;  // how many of each
    const Gifts chosen = Chosen();
    for (const auto& item : chosen)
        if (const auto* rune = dynamic_cast<const RuneItem*>(item.get())) {
            const auto same = std::ranges::find(kinds, rune->Id, [](const auto& kind) { return kind.first->Id; });
            if (same == kinds.end()) kinds.emplace_back(rune, 1);
            else ++same->second;
        }
    const auto cells = Cells<RuneSumUI>(*sums, *sum, kinds.size());
    for (size_t i = 0; i < cells.size(); ++i) cells[i]->Show(*kinds[i].first, kinds[i].second);
}
