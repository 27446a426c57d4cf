#include "day_groups_page_ui.h"

#include "day_groups_data.h"
#include "features/quests/quest_day_tab_ui.h"
#include "player/profile.h"
#include "screens/cells.h"

REGISTER_COMPONENT(DayGroupsPageUI)
REGISTER_COMPONENT(DayGroupRowUI)

void DayGroupRowUI::Show(Quest& quest) {
    QuestRowUI::Show(quest);
    Lock();
    gifts->SetActive(false);
    taken->SetActive(quest.IsComplete());
}

void DayGroupsPageUI::Show() {
    const DayGroupsData& data = Profile<DayGroupsData>();
    const auto cells = GetCells<QuestDayTabUI>(days->GetNode(), *dayCell, size_t(DayGroupsData::DayCount()));
    for (int day = 0; day < int(cells.size()); ++day) {
        QuestDayTabUI& cell = *cells[size_t(day)];
        cell.Show(day + 1, data.QuestsOf(day), data.IsDayOpen(day));
        cell.badge->SetActive(data.CanTake(day));
        cell.GetNode().SetActive(data.CanReach(day));
        if (DayGroupsData::IsForVips(day)) cell.title->ShowKey("mainmenu/vip_name");
    }
    const int today = std::clamp(data.Today(), 0, DayGroupsData::DayCount() - 2);
    int shown = m_day;
    if (m_today != today) {  // the first day with a gift to take, else today
        m_today = today;
        shown = 0;
        while (shown < today && !data.CanTake(shown)) ++shown;
    }
    if (shown == m_day) ShowDay(shown);
    else days->Select(shown);
}

void DayGroupsPageUI::ShowDay(int day) {
    m_day = day;
    const DayGroupsData& data = Profile<DayGroupsData>();
    std::vector<Quest*> quests = data.QuestsOf(m_day);
    m_upcomingQuests.clear();
    if (!data.IsDayOpen(m_day)) m_upcomingQuests = data.UpcomingQuests(m_day);
    for (const auto& quest : m_upcomingQuests) quests.push_back(quest.get());
    const auto cells = GetCells<QuestRowUI>(*rows, *rowCell, quests.size());
    for (size_t i = 0; i < cells.size(); ++i) cells[i]->Show(*quests[i]);
    gifts->SetData(DayGroupsData::GiftsOf(m_day));
    claim->GetNode().name = "Claim_" + std::to_string(m_day + 1);
    claim->GetNode().SetActive(data.IsDayOpen(m_day) && !data.IsTaken(m_day));
    claim->interactable = data.CanTake(m_day);
    taken->SetActive(data.IsTaken(m_day));
    // Days begin at the time when the player first played during the event, not at midnight.
    untilNext->GetNode().Parent()->SetActive(!data.IsDayOpen(m_day));
    untilNext->StartCountdown(data.SecondsToNextDay(), "event/next_day_in", "");
}

void DayGroupsPageUI::Claim() {
    Screen().Give(DayGroupsData::GiftsOf(m_day), "event_activity_gift", std::to_string(m_day),
                  [day = m_day] { return Profile<DayGroupsData>().Take(day); });
}
