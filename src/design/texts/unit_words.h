#pragma once
#include <string>
#include <vector>

// Turns numbers of units and skills into the short words and lists that players read.
class UnitWords {
public:
    static std::string GetMoveText(float speed);
    static std::string GetAttackSpeedText(float seconds);  // between two attacks
    static std::string GetRangeText(float range);
    static std::string GetArmourText(float armour);  // also resistance

    // The value of each level, "10/20/30" with that of the present one in red; `level` counts from 1. One value when
    // all levels are equal.
    static std::string GetAttackSpeed(int level, std::vector<float> seconds);  // as attacks a second
    static std::string ToOrdinalNumber(float value);                           // the ending alone
};
