#pragma once
#include <string>

// Converts the stats of units and skills to short texts for players, such as "fast".
class UnitTexts {
public:
    static std::string GetMoveText(float speed);
    static std::string GetAttackSpeedText(float seconds);  // seconds between two attacks
    static std::string GetRangeText(float range);
    static std::string GetArmorText(float armor);   // also for resistance
    static std::string OrdinalSuffix(float value);  // "st" for 21
};
