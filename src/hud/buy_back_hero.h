#pragma once
#include "hero_button.h"

// A button over the portrait of a dead hero in the cup: gold revives the hero at once. The price rises with the
// remaining revive time, and with each purchase in a battle.
class BuyBackHero : public Component {
public:
    Ref<HeroButton> hero;
    Ref<Node> activeGo, blockGo;  // activeGo: shown while the hero is dead; blockGo: while there is too little gold
    Ref<Text> goldLb;
    FIELDS(Component, hero, activeGo, blockGo, goldLb)
    OPERATIONS(Component, OnClickBtn)
    void OnClickBtn();  // charges the current price, which may be lower than the one shown

protected:
    void OnStart() override;

private:
    void RefreshData();
    float m_time = 0;        // seconds since the price was last shown
    int m_buyBackCount = 0;  // of the battle, when the price was last checked
    bool m_couldBuyBack = false;
};
