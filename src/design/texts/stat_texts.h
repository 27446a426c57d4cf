#pragma once
#include "design/units/stat_change.h"

// What runes and blessings change, as players read it. The sign is the usual one, or that of a change.
class StatTexts {
public:
    static std::string FullText(const StatChange& stat);                                  // in full
    static std::string ShortText(const StatChange& stat, const char* sign = nullptr);     // "Damage +5.00%"
    static std::string SetBonusText(const StatChange& stat, const char* sign = nullptr);  // "+5% basic Damage"
    static std::string BuffText(const StatChange& stat);                                  // "+12% Damage"
    static bool IsLessBetter(StatValueType type);                                         // waiting times
};
