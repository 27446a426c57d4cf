#pragma once
#include "ui/image.h"
#include "ui/text.h"

class HeroItem;

// A hero in the list of the hero room.
class HeroItemUI : public Component {
public:
    Ref<Image> img;
    Ref<Text> lbLevel;
    Ref<Node> lockGo, selectGo, badgeGo;  // badgeGo: he has skill points to spend
    FIELDS(Component, img, lbLevel, lockGo, selectGo, badgeGo)
    OPERATIONS(Component, OnClick)

    int id = 0;
    void SetData(HeroItem& hero, bool isSelected);
    void OnClick();
};
