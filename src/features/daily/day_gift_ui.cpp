#include "day_gift_ui.h"

#include "design/texts/phrases.h"

REGISTER_COMPONENT(DayGiftUI)

DayGiftUI::State DayGiftUI::StateOf(bool isTaken, bool isReady) {
    if (isTaken) return TAKEN;
    return isReady ? READY : COMING;
}

void DayGiftUI::Show(int number, const BaseItem& item, State state) {
    ShowDay(number, state);
    gift->SetData(item.Clone());
}
void DayGiftUI::Show(int number, const Gifts& items, State state) {
    ShowDay(number, state);
    gifts->SetData(items);
}

void DayGiftUI::ShowDay(int number, State state) {
    m_day = number;
    GetNode().name = "Day_" + std::to_string(number);
    dayText->SetText(Phrases::GetDay(number));
    readyMark->SetActive(state == READY);
    Get<Button>()->SetEnabled(state == READY);  // while disabled, a tap reaches the gift and shows its details
    takenMark->SetActive(state == TAKEN);
}
