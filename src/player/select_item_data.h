#pragma once
#include "design/goods/gifts.h"

// Asks the player to choose: so many of these. Who leaves without choosing is not reported.
struct SelectItemData {
    int numberLimit = 0;
    Gifts dataSelect = {};
    std::function<void(const Gifts& chosen)> onSelected = {};
    bool isEachOnce = false;
    const char* scene = "SelectedItemScene";
};
using SelectRuneItemData = SelectItemData;  // all of them are runes

// Asks him for one of these, or none.
struct PickRewardData {
    Gifts choices;
    std::shared_ptr<BaseItem> picked;                                       // before
    std::function<void(const std::shared_ptr<BaseItem>& picked)> onPicked;  // not when he just leaves
    static constexpr const char* scene = "SelectedYourRewardScene";
};
