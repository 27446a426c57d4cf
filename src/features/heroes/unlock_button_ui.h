#pragma once
#include "ui/image.h"
#include "ui/text.h"

class HeroItem;

// How a hero who is not owned can be had: his price, or the map that must be won before. Hidden for all others.
class UnlockButtonUI : public Component {
public:
    Ref<Node> objUnlockCondition, objSpent;
    Ref<Text> priceLb, conditionUnlockLb;
    Ref<Image> spentImg;
    FIELDS(Component, objUnlockCondition, objSpent, priceLb, conditionUnlockLb, spentImg)
    OPERATIONS(Component, OnClickConditionUnlock)

    void SetData(const HeroItem& hero);
    void OnClickConditionUnlock();
};
