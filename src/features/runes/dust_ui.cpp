#include "dust_ui.h"

#include "player/base_user.h"
#include "player/money.h"

REGISTER_COMPONENT(DustUI)

static bool Has(ItemType type, int quantity) {
    return Profile<Money>().CheckCanBuyItem(BaseItem(0, quantity, int(type)), false);
}

void DustUI::Begin() {
    m_used = 0;
    GetNode().SetActive(Has(Type(), 1));
    Show();
}

void DustUI::Strew(int count) {
    if (m_used + count < 0 || !Has(Type(), m_used + count)) return;
    m_used += count;
    Show();
    changed.Raise();
}

void DustUI::Show() {
    number->WritePlain(std::to_string(m_used));
    less->interactable = m_used > 0;
    more->interactable = Has(Type(), m_used + 1);
}
