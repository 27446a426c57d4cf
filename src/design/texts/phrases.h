#pragma once
#include "base/types/stat_type.h"
#include "design/goods/gifts.h"
#include "ui/texts.h"

// Texts that are put together from several.
class Phrases {
public:
    static std::string GetText(const std::string& key, const std::vector<TextValue>& values = {});
    static std::string Percent(const TextValue& number) { return GetText("default/format_percent", {number}); }
    static std::string Seconds(const TextValue& number) { return GetText("default/format_seconds", {number}); }
    static std::string GetDay(int number) {  // "Day 3"
        return GetText("gameplay/format_day", {GetText("default/day_name"), number});
    }
    static std::string GetItemName(const BaseItem& item, bool isShowQuantity = false);  // "Gems x50"
    static std::string GetRuneValueName(StatValueType type);

    // What offers say of a reward: "Runes of your choice, rank 5: 2". Some texts take more values after its own.
    static std::string GetDescription(const BaseItem& item, const std::vector<TextValue>& more = {});
    static std::string GetDescription(const Gifts& gifts);  // a line each
    // On the button of an offer that the player has taken: some things he owns now, others are only sold out.
    static std::string GetTakenButtonText(const Gifts& gifts);
};
