#include "quest_days_ui.h"

#include "quest_day_ui.h"
#include "screens/cells.h"

REGISTER_COMPONENT(QuestDaysUI)

void QuestDaysUI::OnCreate() { days->onChanged.Add<&QuestDaysUI::Choose>(this); }

void QuestDaysUI::Show(const std::vector<std::vector<Quest*>>& quests, int today) {
    m_today = today;
    m_quests.clear();
    for (const auto& day : quests) m_quests.emplace_back(day.begin(), day.end());
    const auto cells = Cells<QuestDayUI>(days->GetNode(), *dayCell, quests.size());
    for (int day = 0; day < int(cells.size()); ++day)
        cells[size_t(day)]->Show(day + 1, quests[size_t(day)], day <= today);
    if (m_day < 0) days->Choose(m_day = std::clamp(today, 0, int(quests.size()) - 1));
    ShowRows();
}

void QuestDaysUI::Choose(int day) {
    if (day == m_day) return;
    m_day = day;
    ShowRows();
}

// What waits to be taken first, what is done last.
void QuestDaysUI::ShowRows() {
    if (size_t(m_day) >= m_quests.size()) return;
    std::vector<Ref<Quest>> quests = m_quests[size_t(m_day)];
    std::erase(quests, nullptr);
    std::ranges::stable_sort(quests, {}, [](const Ref<Quest>& quest) {
        return quest->CanReceive() ? 0 : quest->IsReceived() ? 2 : 1;
    });
    const auto cells = Cells<QuestRowUI>(*rows, *rowCell, quests.size());
    for (size_t i = 0; i < cells.size(); ++i) {
        cells[i]->GetNode().name = "Quest_" + std::to_string(quests[i]->Id());
        cells[i]->Show(*quests[i]);
        if (m_day > m_today) cells[i]->Lock();
        cells[i]->claimed.Set<&QuestDaysUI::Claim>(this);
    }
}
