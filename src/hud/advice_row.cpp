#include "advice_row.h"

REGISTER_COMPONENT(AdviceRow)

void AdviceRow::Show(const DefeatAdvice::Tip& about, int count) {
    icon->sprite = about.icon;
    text->ShowKey(about.text, {count});
    goButton->SetActive(about.scene);
    m_scene = about.scene;
}
