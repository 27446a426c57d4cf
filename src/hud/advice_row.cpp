#include "advice_row.h"

REGISTER_COMPONENT(AdviceRow)

void AdviceRow::Show(const DefeatAdvice::Tip& tip, int count) {
    icon->sprite = tip.icon;
    text->ShowKey(tip.text, {count});
    goButton->SetActive(tip.scene);
    m_scene = tip.scene;
}
