#pragma once
#include "hero_button_ui.h"

// A place in the team. It is free while `heroButton` is null.
class TeamSlotUI : public Component {
public:
    Ref<Image> img;
    Ref<Text> lbLevel;
    Ref<Node> heroContent;  // hidden while the place is free
    FIELDS(Component, img, lbLevel, heroContent)
    OPERATIONS(Component, Deselect)

    Event<> onChanged;
    Ref<HeroButtonUI> heroButton;
    void Select(HeroButtonUI& button);
    void Deselect();
};
