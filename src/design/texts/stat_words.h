#pragma once
#include "design/units/stat_item_data.h"

// What runes and blessings change, as players read it. The sign is the usual one, or that of a change.
class StatWords {
public:
    static std::string Tell(const StatValueItem& stat);                               // in full
    static std::string Short(const StatValueItem& stat, const char* sign = nullptr);  // "Damage +5.00%"
    static std::string OfSet(const StatValueItem& stat, const char* sign = nullptr);  // "+5% basic Damage"
    static std::string OfBuff(const StatValueItem& stat);                             // "+12% Damage"
    static bool IsLessBetter(StatValueType type);                                     // waiting times
};
