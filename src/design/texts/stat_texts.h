#pragma once
#include "design/units/stat_change.h"

// Texts about stat changes by runes and blessings. `sign` replaces the default sign.
class StatTexts {
public:
    static std::string FullText(const StatChange& stat);  // with the chance of bonus damage
    static std::string ShortText(const StatChange& stat, const char* sign = nullptr);     // "Damage +5.00%"
    static std::string SetBonusText(const StatChange& stat, const char* sign = nullptr);  // "+5% basic Damage"
    static std::string BuffText(const StatChange& stat);                                  // "+12% Damage"
    static bool IsLowerBetter(StatValueType type);                                        // respawn time and cooldowns
};
