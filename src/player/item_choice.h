#pragma once
#include "design/goods/gifts.h"

// Asks the player to choose: so many of these. Who leaves without choosing is not reported.
struct ItemChoice {
    int count = 0;
    Gifts items = {};
    std::function<void(const Gifts& chosen)> onChosen = {};
    bool isEachOnce = false;
    const char* scene = "SelectedItemScene";  // for runes "SelectedRuneScene"
};

// Asks him for one of these, or none.
struct SingleItemChoice {
    Gifts items;
    std::shared_ptr<BaseItem> picked;                                       // before
    std::function<void(const std::shared_ptr<BaseItem>& picked)> onPicked;  // not when he just leaves
    static constexpr const char* scene = "SelectedYourRewardScene";
};
