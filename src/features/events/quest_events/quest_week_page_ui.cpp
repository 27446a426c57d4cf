#include "quest_week_page_ui.h"

#include "player/profile.h"
#include "quest_week_data.h"

REGISTER_COMPONENT(QuestWeekPageUI)

void QuestWeekPageUI::OnCreate() { quests->claimRequested.Add<&QuestWeekPageUI::Claim>(this); }

void QuestWeekPageUI::Show() {
    const QuestWeekData& week = Profile<QuestWeekData>();
    std::vector<std::vector<Quest*>> days(QuestWeekData::DAYS);
    for (int day = 0; day < QuestWeekData::DAYS; ++day)
        for (const auto& quest : QuestWeekData::Quests(day).Quests()) days[size_t(day)].push_back(quest.get());
    quests->Show(days, week.Today());
    untilNext->GetNode().Parent()->SetActive(week.Today() < QuestWeekData::DAYS - 1);
    untilNext->StartCountdown(week.SecondsToNextDay() + 1, "event/next_day_in", "");
}

void QuestWeekPageUI::Claim(Quest& quest) {
    QuestRowUI::ClaimAll(quest, quest.GetSet().Sorted(), "event_limited_time");
}
