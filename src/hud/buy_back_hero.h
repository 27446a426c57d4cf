#pragma once
#include "hero_button.h"

// Lies on the button of a hero who has fallen in the cup: gold gets him up at once. The longer he would have lain, the
// higher the price; it also rises with each time in a battle.
class BuyBackHero : public Component {
public:
    Ref<HeroButton> hero;
    Ref<Node> activeGo, blockGo;  // while he lies there; while the gold does not reach
    Ref<Text> goldLb;
    FIELDS(Component, hero, activeGo, blockGo, goldLb)
    OPERATIONS(Component, OnClickBtn)
    void OnClickBtn();  // he pays for the time that is left now

protected:
    void OnStart() override;

private:
    void RefreshData();
    float m_time = 0;  // since the price was written
    bool m_couldBuyBack = false;
};
