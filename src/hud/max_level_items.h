#pragma once
#include "player/heroes/hero_item.h"
#include "player/runes/rune_bag.h"

// Heroes or runes that cannot get any better, to be cheered.
struct MaxLevelItems {
    std::vector<HeroItem> heroes = {};
    Runes runes = {};
    static constexpr const char* scene = "HeroLevelUpScene";
};
