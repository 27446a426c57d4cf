#include "rune_words.h"

#include "design/goods/rune_tables.h"
#include "design/texts/phrases.h"
#include "design/texts/stat_words.h"

std::shared_ptr<const RuneItemData> RuneWords::KindOf(const RuneItem& rune) { return Tables::runes[rune.id]; }

std::string RuneWords::Name(const RuneItem& rune) {
    return "+" + std::to_string(rune.level) + " " + Phrases::GetText("rune/runename_" + std::to_string(rune.id));
}

std::string RuneWords::Stats(const RuneItem& rune) {
    std::string lines;
    if (const auto kind = KindOf(rune))
        for (const StatValueItem& bonus : kind->GetBonus(rune.star, rune.level))
            lines += (lines.empty() ? "" : "\n") + StatWords::Tell(bonus);
    return lines;
}

std::string RuneWords::Set(const RuneItem& rune, int sets) {
    const auto kind = KindOf(rune);
    if (!kind) return "";
    std::string words = Phrases::GetText("rune/rune_setof", {kind->numberBonus});
    for (const StatValueItem& bonus : kind->GetBonusSet())
        words += "\n" + StatWords::OfSet(bonus.Multiply(float(sets)));
    return words;
}
