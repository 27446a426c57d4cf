#pragma once
#include "defence.h"

#include <string>

// Something that players buy, and the defences without and with it.
struct Purchase {
    std::string kind;  // purchases of the same kind are compared with each other
    std::string name;
    int price = 0;
    std::string currency;
    Defence before, after;
    bool isChoice = false;  // the player can have only one of its kind
    std::vector<Defence::Hero> companions{};  // of a hero whose skills may be made for a team
};

// All purchases that matter in battle, as the design tables and templates have them. The game must be loaded.
std::vector<Purchase> ListPurchases();
