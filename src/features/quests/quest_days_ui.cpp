#include "quest_days_ui.h"

#include "quest_day_tab_ui.h"
#include "screens/cells.h"
#include "ui/scroll_view.h"

REGISTER_COMPONENT(QuestDaysUI)

void QuestDaysUI::OnCreate() { days->onChanged.Add<&QuestDaysUI::ShowDay>(this); }

void QuestDaysUI::Show(const std::vector<std::vector<Quest*>>& quests, int today) {
    const bool isNewDay = m_quests.empty() || m_today != today;
    m_today = today;
    m_quests.clear();
    for (const auto& day : quests) m_quests.emplace_back(day.begin(), day.end());
    const auto cells = GetCells<QuestDayTabUI>(days->GetNode(), *dayCell, quests.size());
    for (int day = 0; day < int(cells.size()); ++day)
        cells[size_t(day)]->Show(day + 1, quests[size_t(day)], day <= today);
    int shown = days->SelectedIndex();
    if (isNewDay) {  // the first day with something to claim, else today
        const auto last = quests.begin() + std::clamp(today, 0, int(quests.size()) - 1);
        const auto hasUnclaimed = [](const auto& day) { return std::ranges::any_of(day, &Quest::CanClaim); };
        shown = int(std::find_if(quests.begin(), last, hasUnclaimed) - quests.begin());
    }
    if (shown == days->SelectedIndex()) ShowDay(shown);
    else days->Select(shown);
}

// Quests to claim come first, finished ones last.
void QuestDaysUI::ShowDay(int day) {
    if (size_t(day) >= m_quests.size()) return;
    if (m_shown != day) rows->GetInParents<ScrollView>()->SetOffset({});
    m_shown = day;
    std::vector<Ref<Quest>> quests = m_quests[size_t(day)];
    std::erase(quests, nullptr);
    std::ranges::stable_sort(quests, {},
                             [](const Ref<Quest>& quest) { return std::pair(!quest->CanClaim(), quest->IsClaimed()); });
    const auto cells = GetCells<QuestRowUI>(*rows, *rowCell, quests.size());
    for (size_t i = 0; i < cells.size(); ++i) {
        cells[i]->GetNode().name = "Quest_" + std::to_string(quests[i]->Id());
        cells[i]->Show(*quests[i]);
        if (day > m_today) cells[i]->Lock();
        cells[i]->claimRequested.Set<&QuestDaysUI::Claim>(this);
    }
}
