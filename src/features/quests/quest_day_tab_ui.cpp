#include "quest_day_tab_ui.h"

#include "design/texts/phrases.h"
#include "quest_set.h"

REGISTER_COMPONENT(QuestDayTabUI)

void QuestDayTabUI::Show(int number, const std::vector<Quest*>& quests, bool isOpen) {
    GetNode().name = "Day_" + std::to_string(number);
    title->SetText(Phrases::GetDay(number));
    const bool hasNews = isOpen && std::ranges::any_of(quests, &Quest::CanReceive);
    const bool isDone = isOpen && std::ranges::all_of(quests, &Quest::IsReceived);
    const bool isIdle = std::ranges::any_of(quests, [](const Quest* quest) { return quest->GetSet().IsPaused(); });
    badge->SetActive(hasNews);
    taken->SetActive(isDone);
    lock->SetActive(!isOpen);
    GetNode().Get<Rect>()->alpha = isOpen && isIdle && !hasNews && !isDone ? 0.5f : 1;
}
