#pragma once
#include "design/goods/gifts.h"
#include "engine/engine.h"

// The texts about a reward, which are the same on every card.
struct RewardTexts {
    static std::string Title(const BaseItem& item);          // the name, with the quantity if it is more than one
    static std::string About(const BaseItem& item);          // a description, or the chances of a random reward
    static std::string Chances(const RandomGiftData& gift);  // one line for each outcome, such as "Gems 8-15: 30%"
    static void ShowDetails(const BaseItem& item);           // opens RewardDetailsScene
    static void ShowDetails(const Gifts& gifts);             // names the gifts if there are several
    static bool CanBeTouched(const Node& cell);              // false inside a button, which handles the touch itself
};
