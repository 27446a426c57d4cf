#pragma once
#include "ui/text.h"

// Shows the player's balances at the top of many screens. Screens set only the labels that they have.
class CurrencyHeader : public Component {
public:
    Ref<Text> lbGem, crystalLb, runeKeyLb, vipPointLb, ancientCoinLb;
    Ref<Text> lbStar, lbStarHard, starHellLb;  // stars reached and maximum: "9/120"
    std::vector<Ref<Text>> powerUpLbs;         // quantities of the power items, by PowerType
    FIELDS(Component, lbGem, crystalLb, runeKeyLb, vipPointLb, ancientCoinLb, lbStar, lbStarHard, starHellLb,
           powerUpLbs)
    OPERATIONS(Component, OnClickBtnGem, OnClickBtnCrystal, GoToShop)

    void LoadData();
    void GoToShop(int index);
    void OnClickBtnGem() { GoToShop(0); }
    void OnClickBtnCrystal() { GoToShop(1); }

protected:
    void OnEnable() override;
    void OnDisable() override;
};
