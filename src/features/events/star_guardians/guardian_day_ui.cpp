#include "guardian_day_ui.h"

#include "design/texts/phrases.h"
#include "screens/price_on_button.h"

REGISTER_COMPONENT(GuardianDayUI)

void GuardianDayUI::Show(int day, const Gifts& content, State state, const BaseItem& price) {
    m_day = day;
    GetNode().name = "Day_" + std::to_string(day + 1);
    name->SetText(Phrases::GetDay(day + 1));
    gifts->SetData(content);
    ready->SetActive(state == READY);
    taken->SetActive(state == TAKEN);
    take->GetNode().SetActive(state == READY);
    buy->GetNode().SetActive(state == MISSED);
    PriceOnButton::Show(buy->GetNode(), price);
}
