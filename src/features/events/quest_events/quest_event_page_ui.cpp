#include "quest_event_page_ui.h"

#include "base/game_clock.h"
#include "features/events/live_event.h"
#include "player/profile.h"
#include "quest_events.h"
#include "screens/popups.h"

REGISTER_COMPONENT(QuestEventPageUI)
REGISTER_COMPONENT(StayingPageUI)
REGISTER_COMPONENT(SpentLadderUI)
REGISTER_COMPONENT(SpendingPageUI)

QuestEventData& QuestEventPageUI::Data() const { return LiveEvent::DataOf<QuestEventData>(event); }

void QuestEventPageUI::OnCreate() {
    if (quests->source.empty()) quests->source = Data().key;
}

void StayingPageUI::Show() {
    m_toCome = Profile<StayingDaysData>().QuestsToCome();
    quests->Show(Data().Quests(), m_toCome);
    untilNext->GetNode().Parent()->SetActive(!m_toCome.empty());
    untilNext->SetTimeRemain(GameClock::Instance().GetEndTimeOfDaySecondsRemain() + 1, "event/next_day_in", "");
}

void SpentLadderUI::Show(const QuestSet& quests) {
    std::vector<Quest*> steps;
    for (const auto& quest : quests.Quests())
        if (quest->Row().goal == "SPENT " + spent) steps.push_back(quest.get());
    m_steps.assign(steps.begin(), steps.end());
    GetNode().SetActive(!steps.empty());
    if (steps.empty()) return;
    ShowSteps(*ladder, steps);
    const auto next = std::ranges::find_if(steps, [](const Quest* step) { return !step->IsComplete(); });
    words->Write((next == steps.end() ? steps.back() : *next)->Text());
}

void SpendingPageUI::OnCreate() {
    for (SpentLadderUI* ladder : ladders) ladder->claimed.Add<&SpendingPageUI::Claim>(this);
}

void SpendingPageUI::Show() {
    for (SpentLadderUI* ladder : ladders) ladder->Show(Profile<SpendingDaysData>().Quests());
}

void SpendingPageUI::Claim(Quest& step) {
    step.Receive("event_challenge_seven_day", [](const Gifts& gifts) { Popups::ShowGifts(gifts); });
}
