#pragma once
#include "ui/image.h"
#include "ui/text.h"

class HeroItem;

// The prices of a locked hero, or the map that the player must win first. Hidden for unlocked heroes.
class UnlockButtonUI : public Component {
public:
    Ref<Node> conditionGo, gemPriceGo, moneyPriceGo;
    Ref<Text> priceLb, conditionLb, moneyPriceLb, vipPointsLb;
    Ref<Image> currencyIcon;
    FIELDS(Component, conditionGo, gemPriceGo, moneyPriceGo, priceLb, conditionLb, moneyPriceLb, vipPointsLb,
           currencyIcon)
    OPERATIONS(Component, OnClickConditionUnlock)

    void SetData(const HeroItem& hero);
    void OnClickConditionUnlock();
};
