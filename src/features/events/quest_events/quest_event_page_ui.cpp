#include "quest_event_page_ui.h"

#include "base/game_clock.h"
#include "features/events/live_event.h"
#include "player/profile.h"
#include "quest_events.h"
#include "screens/popups.h"

REGISTER_COMPONENT(QuestEventPageUI)
REGISTER_COMPONENT(StayingPageUI)
REGISTER_COMPONENT(SpendingBarUI)
REGISTER_COMPONENT(SpendingPageUI)

QuestEventData& QuestEventPageUI::Data() const { return LiveEvent::DataOf<QuestEventData>(event); }

void QuestEventPageUI::OnCreate() {
    if (quests->source.empty()) quests->source = Data().key;
}

void StayingPageUI::Show() {
    m_upcomingQuests = Profile<StayingDaysData>().UpcomingQuests();
    quests->Show(Data().Quests(), m_upcomingQuests);
    untilNext->GetNode().Parent()->SetActive(!m_upcomingQuests.empty());
    untilNext->StartCountdown(GameClock::Instance().SecondsToEndOfGameDay() + 1, "event/next_day_in", "");
}

void SpendingBarUI::Show(const QuestSet& quests) {
    std::vector<Quest*> steps;
    for (const auto& quest : quests.Quests())
        if (quest->Row().goal == "SPENT " + currency) steps.push_back(quest.get());
    m_milestones.assign(steps.begin(), steps.end());
    GetNode().SetActive(!steps.empty());
    if (steps.empty()) return;
    ShowMilestones(*milestoneBar, steps);
    const auto next = std::ranges::find_if(steps, [](const Quest* step) { return !step->IsComplete(); });
    nextGoal->SetText((next == steps.end() ? steps.back() : *next)->Text());
}

void SpendingPageUI::OnCreate() {
    for (SpendingBarUI* bar : bars) bar->claimRequested.Add<&SpendingPageUI::Claim>(this);
}

void SpendingPageUI::Show() {
    for (SpendingBarUI* bar : bars) bar->Show(Profile<SpendingDaysData>().Quests());
}

void SpendingPageUI::Claim(Quest& step) {
    step.Claim("event_challenge_seven_day", [](const Gifts& gifts) { Popups::ShowGifts(gifts); });
}
