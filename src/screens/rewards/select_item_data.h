#pragma once
#include "design/gifts.h"

// Asks the player to choose: so many of these. Who leaves without choosing is not reported.
struct SelectItemData {
    int NumberLimit = 0;
    Gifts DataSelect;
    std::function<void(const Gifts& chosen)> OnSelected;
};
using SelectRuneItemData = SelectItemData;  // all of them are runes
