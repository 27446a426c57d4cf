#pragma once
#include "base/types/stat_type.h"
#include "design/goods/base_item_data.h"

// A change to a hero's stat by a rune or a buff.
struct StatChange {
    float value = 0;
    bool isRatio = false;  // value is a fraction of the changed stat
    StatValueType type = StatValueType::NONE;
    float chance = 0;  // from 0 to 1; only for bonus damage
    bool isNegative = false;

    void Add(const StatChange& other) { value += other.value; }
    void Subtract(const StatChange& other) {
        value -= other.value;
        isNegative |= value < 0;
    }
    StatChange Negated() const { return {-value, isRatio, type, chance, true}; }
    StatChange Scaled(float factor) const { return {value * factor, isRatio, type, chance}; }
};

// A buff for one stat, from a blessing or from the cup. In the cup's tables, each row is a level.
class StatBuffData : public BaseItemData {
public:
    ::StatType statType = ::StatType::HEALTH;
    float value = 0;  // a fraction if isRatio
    bool isRatio = false;
    bool isApplyBase = false;  // true: a ratio multiplies the stat; false: it is added, like 5 % of critical chance
    void ParseData(const Row& row) override;
    StatChange GetValue() const;
};
