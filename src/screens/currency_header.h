#pragma once
#include "ui/text.h"

// The balances at the top of many screens. A screen gives it the labels that it shows; they follow every change.
class CurrencyHeader : public Component {
public:
    Ref<Text> lbGem, crystalLb, runeKeyLb, vipPointLb, ancientCoinLb;
    Ref<Text> lbStar, lbStarHard, starHellLb;  // "9/120"
    std::vector<Ref<Text>> powerUpLbs;         // stocks, by PowerType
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
