#include "day_gift_ui.h"

#include "design/localize_utils.h"

REGISTER_COMPONENT(DayGiftUI)

void DayGiftUI::Show(int number, const BaseItem& item, State state) {
    m_number = number;
    GetNode().name = "Day_" + std::to_string(number);
    day->Write(LocalizeUtils::GetDay(number));
    gift->SetData(item.Clone());
    ready->SetActive(state == READY);
    taken->SetActive(state == TAKEN);
}
