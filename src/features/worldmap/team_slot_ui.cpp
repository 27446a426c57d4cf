#include "team_slot_ui.h"

REGISTER_COMPONENT(TeamSlotUI)

void TeamSlotUI::Select(HeroButtonUI& button) {
    heroButton = &button;
    button.teamSlot = this;
    button.checkGo->SetActive(true);
    img->sprite = button.img->sprite;
    lbLevel->SetPlainText(button.lbLevel->ShownText());
    heroContent->SetActive(true);
    onChanged.Raise();
}

void TeamSlotUI::Deselect() {
    if (HeroButtonUI* button = heroButton) {
        button->checkGo->SetActive(false);
        button->teamSlot = nullptr;
    }
    heroButton = nullptr;
    heroContent->SetActive(false);
    onChanged.Raise();
}
