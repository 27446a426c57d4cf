#pragma once
#include "ui/image.h"
#include "ui/text.h"

class HeroItem;

// How a hero who is not owned can be had: his prices, or the map that must be won before. Hidden for all others.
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
