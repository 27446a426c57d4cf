#include "dust_ui.h"

#include "player/dust_and_ratings.h"
#include "player/profile.h"

REGISTER_COMPONENT(DustUI)

int DustUI::Owned() const {
    const DustAndRatings::Dust& dust = Profile<DustAndRatings>().dust;
    return isGold ? dust.gold : dust.silver;
}

void DustUI::Reset() {
    m_used = 0;
    Refresh();
}

void DustUI::Refresh() {
    GetNode().SetActive(Owned() > 0);
    changed.Raise();
}

void DustUI::ChangeCount(int change) {
    if (m_used + change < 0 || m_used + change > Owned()) return;
    m_used += change;
    changed.Raise();
}

void DustUI::Show(bool canHelp) {
    number->SetPlainText(std::to_string(m_used) + "/" + std::to_string(Owned()));
    less->interactable = m_used > 0;
    more->interactable = m_used < Owned() && canHelp;
}
