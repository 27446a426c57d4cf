#include "quest_day_ui.h"

#include "design/texts/phrases.h"
#include "quest.h"

REGISTER_COMPONENT(QuestDayUI)

void QuestDayUI::Show(int number, const std::vector<Quest*>& quests, bool isOpen) {
    GetNode().name = "Day_" + std::to_string(number);
    words->Write(Phrases::GetDay(number));
    news->SetActive(isOpen && std::ranges::any_of(quests, &Quest::CanReceive));
    taken->SetActive(isOpen && std::ranges::all_of(quests, &Quest::IsReceived));
    lock->SetActive(!isOpen);
}
