#pragma once
#include "ui/image.h"
#include "ui/text.h"

class HeroItem;

// How a hero who is not owned can be had: his prices, or the map that must be won before. Hidden for all others.
class UnlockButtonUI : public Component {
public:
    Ref<Node> objUnlockCondition, objSpent, forMoney;
    Ref<Text> priceLb, conditionUnlockLb, moneyLb, favourLb;
    Ref<Image> spentImg;
    FIELDS(Component, objUnlockCondition, objSpent, forMoney, priceLb, conditionUnlockLb, moneyLb, favourLb, spentImg)
    OPERATIONS(Component, OnClickConditionUnlock)

    void SetData(const HeroItem& hero);
    void OnClickConditionUnlock();
};
