#include "day_gift_ui.h"

#include "design/texts/localize_utils.h"

REGISTER_COMPONENT(DayGiftUI)

void DayGiftUI::Show(int number, const BaseItem& item, State state) {
    gift->SetData(item.Clone());
    ShowDay(number, state);
}
void DayGiftUI::Show(int number, const Gifts& items, State state) {
    gifts->SetData(items);
    ShowDay(number, state);
}

void DayGiftUI::ShowDay(int number, State state) {
    m_number = number;
    GetNode().name = "Day_" + std::to_string(number);
    day->Write(LocalizeUtils::GetDay(number));
    ready->SetActive(state == READY);
    taken->SetActive(state == TAKEN);
}
