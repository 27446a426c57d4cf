#pragma once
#include "hero_button_ui.h"

// One of the places for heroes who come along. It is free while nobody stands there.
class TeamSlotUI : public Component {
public:
    Ref<Image> img;
    Ref<Text> lbLevel;
    Ref<Node> heroContent;  // all that shows a hero
    FIELDS(Component, img, lbLevel, heroContent)
    OPERATIONS(Component, Deselect)

    Event<> onChanged;
    Ref<HeroButtonUI> heroButton;
    void Select(HeroButtonUI& button);
    void Deselect();
};
