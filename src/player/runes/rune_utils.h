#pragma once
#include "design/units/stat_item_data.h"
#include "rune_bag.h"

// New runes, what runes do in words, and the room in the player's bag.
class RuneUtils {
public:
    // A star by its chance in percent. The last rate belongs to the highest star that this build allows.
    static int RandomRuneStar(const std::vector<float>& rates);
    // Of random kinds, as the table of summons says. They belong to nobody yet.
    static Runes SummonRune(int numberRune);
    static Runes SummonRune(int numberRune, int star);

    // "Damage +5.00%". A colour marks the number. The sign is the usual one, or that of a change.
    static std::string GetDetails(const StatValueItem& stat, const std::string& valueColor = "");
    static std::string GetEnhanceDetails(const StatValueItem& stat, const std::string& valueColor = "",
                                         const char* sign = nullptr);
    // "+5% basic Damage"
    static std::string GetDetailsSet(const StatValueItem& stat, const char* sign = nullptr);
    static std::string GetStatDetails(const StatValueItem& stat);
    static bool IsLessBetter(StatValueType type);  // waiting times

    static bool CheckInventoryLimit(int requireNumber);  // there is room for so many more
    // Asks whether the player buys a larger bag; isRequire: because it is full. The callback hears whether he did, but
    // nothing when he declines.
    static void ExpandRuneBag(std::function<void(bool)> callback, bool isRequire);
};
