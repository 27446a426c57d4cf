#pragma once
#include "design/units/base_hero_data.h"
#include "player/upgrade.h"

#include <array>
#include <compare>
#include <vector>

// What a player owns and builds in a battle. Equal defences fight each battle only once.
struct Defence {
    static constexpr int kNoTower = -1;
    struct Tower {
        int line = 0, level = 0, branch = 0;  // kNoTower leaves the slot empty
        std::array<int, 2> skills{};          // levels learnt
        auto operator<=>(const Tower&) const = default;
    };
    struct Rune {
        int type = 0, star = 0, level = 0;
        auto operator<=>(const Rune&) const = default;
    };
    struct Hero {
        int id = 0, level = 1;  // level: as players see it
        std::array<int, kHeroSkills> skills{};
        int skin = 0;
        std::vector<Rune> runes{};
        auto operator<=>(const Hero&) const = default;
    };
    using Upgrades = std::array<int, 5>;  // levels by line or power item

    std::vector<Tower> towers{};  // the first ones stand where they reach most of the road
    // Above 0, the towers are paid for with this gold, until it is used up, so that lower prices buy more. The player
    // has also sold the first tower once.
    int gold = 0;
    std::vector<Hero> heroes{};
    Upgrades upgrades{}, violetUpgrades{}, itemUpgrades{};
    int powerItem = -1;  // a PowerType, used as often as possible
    auto operator<=>(const Defence&) const = default;
};
