#pragma once
#include "button_hero_ui.h"

// One of the places for heroes who come along. It is free while nobody stands there.
class ButtonSelectHeroUI : public Component {
public:
    Ref<Image> img;
    Ref<Text> lbLevel;
    Ref<Node> taken;  // all that shows a hero
    FIELDS(Component, img, lbLevel, taken)
    OPERATIONS(Component, Deselect)

    Event<> changed;
    Ref<ButtonHeroUI> btnHero;
    void Select(ButtonHeroUI& button);
    void Deselect();
};
