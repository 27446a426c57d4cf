#include "advice_row.h"

REGISTER_COMPONENT(AdviceRow)

void AdviceRow::Show(const DefeatAdvice::About& about, int count) {
    icon->sprite = about.icon;
    words->Show(about.text, {count});
    go->SetActive(about.scene);
    m_scene = about.scene;
}
