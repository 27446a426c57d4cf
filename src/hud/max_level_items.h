#pragma once
#include "player/heroes/hero_item.h"
#include "player/runes/rune_bag.h"

// Heroes or runes that have reached the highest level, for a popup that celebrates them.
struct MaxLevelItems {
    std::vector<HeroItem> heroes = {};
    Runes runes = {};
    static constexpr const char* scene = "HeroLevelUpScene";
};
