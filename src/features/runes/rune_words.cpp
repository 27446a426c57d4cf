#include "rune_words.h"

#include "design/base_data.h"
#include "design/texts/localize_utils.h"
#include "player/runes/rune_utils.h"

std::shared_ptr<const RuneItemData> RuneWords::KindOf(const Data::RuneItem& rune) {
    return BaseData::Instance().GetLocalData<RuneItemData>(LocalDataType::RuneItem, rune.Id);
}

std::string RuneWords::Name(const Data::RuneItem& rune) {
    return "+" + std::to_string(rune.Level) + " " + LocalizeUtils::GetText("rune/runename_" + std::to_string(rune.Id));
}

std::string RuneWords::Stats(const Data::RuneItem& rune) {
    std::string lines;
    if (const auto kind = KindOf(rune))
        for (const StatValueItem& bonus : kind->GetBonus(rune.Star, rune.Level))
            lines += (lines.empty() ? "" : "\n") + RuneUtils::GetEnhanceDetails(bonus);
    return lines;
}

std::string RuneWords::Set(const Data::RuneItem& rune) {
    const auto kind = KindOf(rune);
    if (!kind) return "";
    std::string words = LocalizeUtils::GetText("rune/rune_setof", {kind->NumberBonus}) + ":";
    for (const StatValueItem& bonus : kind->GetBonusSet()) words += " " + RuneUtils::GetDetailsSet(bonus);
    return words;
}
