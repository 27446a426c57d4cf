#pragma once
#include <string>

// Turns numbers of units and skills into the short words that players read.
class UnitTexts {
public:
    static std::string GetMoveText(float speed);
    static std::string GetAttackSpeedText(float seconds);  // between two attacks
    static std::string GetRangeText(float range);
    static std::string GetArmourText(float armour);  // also resistance
    static std::string OrdinalSuffix(float value);   // the ending alone
};
