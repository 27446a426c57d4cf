#pragma once
#include "design/goods/gifts.h"

// Asks the player to choose `count` items. `onChosen` is not called if the player closes the popup without choosing.
struct ItemChoice {
    int count = 0;
    Gifts items = {};
    std::function<void(const Gifts& chosen)> onChosen = {};
    bool isEachOnce = false;                  // no item can be chosen twice
    const char* scene = "SelectedItemScene";  // "SelectedRuneScene" for runes
    std::string text = {};                    // replaces "Choose your gift. Chosen: 1/2"
    // If the player buys the chosen items: the price on the button, and what comes with them. The popup then stays open
    // until the seller closes it, so that a refused payment does not end the choice.
    std::string price = {};
    Gifts others = {};
};

// Asks the player to choose one item or none. `onPicked` gets null for none, and is not called if the player closes the
// popup without confirming.
struct SingleItemChoice {
    Gifts items;
    std::shared_ptr<BaseItem> picked;  // selected when the popup opens
    std::function<void(const std::shared_ptr<BaseItem>& picked)> onPicked;
    static constexpr const char* scene = "SelectedYourRewardScene";
};
