#pragma once
#include "base/types/stat_type.h"
#include "design/goods/gifts.h"
#include "ui/texts.h"

// Texts for players that are composed of several parts.
class Phrases {
public:
    static std::string GetText(const std::string& key, const std::vector<TextValue>& values = {});
    static std::string Percent(const TextValue& number) { return GetText("default/format_percent", {number}); }
    static std::string Seconds(const TextValue& number) { return GetText("default/format_seconds", {number}); }
    static std::string GetDay(int number) {  // "Day 3"
        return GetText("gameplay/format_day", {GetText("default/day_name"), number});
    }
    static std::string GetItemName(const BaseItem& item, bool withQuantity = false);  // "Gems x50"
    static std::string GetRuneValueName(StatValueType type);

    // Describes a reward in an offer: "Runes of your choice, rank 5: 2". `more` adds values for texts that need them.
    static std::string GetDescription(const BaseItem& item, const std::vector<TextValue>& more = {});
    static std::string GetDescription(const Gifts& gifts);  // one line for each gift
    // The button's text after the player has taken the offer: "owned" for what players keep, such as heroes and passes,
    // else "sold out".
    static std::string GetTakenButtonText(const Gifts& gifts);
    static std::string GetTakenCount(int taken, int limit);  // "Taken: 1/3": green, or red at the limit
};
