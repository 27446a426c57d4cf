#include "button_select_hero_ui.h"

REGISTER_COMPONENT(ButtonSelectHeroUI)

void ButtonSelectHeroUI::Select(ButtonHeroUI& button) {
    btnHero = &button;
    button.btnSelected = this;
    button.checkGo->SetActive(true);
    img->sprite = button.img->sprite;
    lbLevel->WritePlain(button.lbLevel->Shown());
    taken->SetActive(true);
    changed.Raise();
}

void ButtonSelectHeroUI::Deselect() {
    if (ButtonHeroUI* button = btnHero) {
        button->checkGo->SetActive(false);
        button->btnSelected = nullptr;
    }
    btnHero = nullptr;
    taken->SetActive(false);
    changed.Raise();
}
