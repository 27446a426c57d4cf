#pragma once
#include "screens/screen_part.h"
#include "ui/image.h"
#include "ui/text.h"

class TeamSlotUI;

// A hero in the list from which the player chooses a team.
class HeroButtonUI : public Component, public ScreenPart {
public:
    Ref<Text> lbLevel;
    Ref<Image> img;
    Ref<Node> checkGo, lockGo;
    FIELDS(Component, lbLevel, img, checkGo, lockGo)
    OPERATIONS(Component, OnClick)

    int id = 0;
    Ref<TeamSlotUI> teamSlot;  // the hero's place in the team, or null
    void Refresh() override;
    void OnClick();
};
