#include "quest_day_tab_ui.h"

#include "design/texts/phrases.h"
#include "quest_set.h"

REGISTER_COMPONENT(QuestDayTabUI)

void QuestDayTabUI::Show(int number, const std::vector<Quest*>& quests, bool isOpen) {
    GetNode().name = "Day_" + std::to_string(number);
    title->SetText(Phrases::GetDay(number));
    const bool hasUnclaimed = isOpen && std::ranges::any_of(quests, &Quest::CanClaim);
    const bool isDone = isOpen && std::ranges::all_of(quests, &Quest::IsClaimed);
    const bool isPaused = std::ranges::any_of(quests, [](const Quest* quest) { return quest->GetSet().IsPaused(); });
    badge->SetActive(hasUnclaimed);
    taken->SetActive(isDone);
    lock->SetActive(!isOpen);
    GetNode().Get<Rect>()->alpha = isOpen && isPaused && !hasUnclaimed && !isDone ? 0.5f : 1;
}
