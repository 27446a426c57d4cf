#pragma once
#include "base/types/stat_type.h"
#include "design/goods/base_item_data.h"

// A change to one number of a hero, as runes and buffs express it.
struct StatChange {
    float value = 0;
    bool isRatio = false;  // a part of the number it changes
    StatValueType type = StatValueType::NONE;
    float ratio = value;  // of bonus damage: its chance
    bool isNegative = false;

    void Add(const StatChange& other) { value += other.value; }
    void Subtract(const StatChange& other) {
        value -= other.value;
        isNegative |= value < 0;
    }
    StatChange Negated() const { return {-value, isRatio, type, -value, true}; }
    StatChange Scaled(float factor) const { return {value * factor, isRatio, type, value}; }
};

// A buff of one number: of the cup, with a row a level, or of a blessing.
class StatBuffData : public BaseItemData {
public:
    ::StatType statType = ::StatType::HEALTH;
    float value = 0;  // a fraction when it is a ratio
    bool isRatio = false;
    bool isApplyBase = false;  // a ratio counts from what the hero has
    void ParseData(const Row& row) override;
    StatChange GetValue() const;
};
