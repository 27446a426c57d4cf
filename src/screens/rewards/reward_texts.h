#pragma once
#include "design/goods/gifts.h"
#include "engine/engine.h"

// What players read of a reward, be it the thing itself or a promise: the same on every card.
struct RewardTexts {
    static std::string Title(const BaseItem& item);          // its name, and how many if it is more than one
    static std::string About(const BaseItem& item);          // what it is, or what may come of it
    static std::string Chances(const RandomGiftData& gift);  // a line each: "Gems 8-15: 30%"
    static void ShowDetails(const BaseItem& item);           // opens RewardDetailsScene
    static bool CanBeTouched(const Node& cell);              // not in a button, which wants the touch itself
};
