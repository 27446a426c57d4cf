#include "rune_formatter.h"

#include "design/goods/rune_tables.h"
#include "design/texts/phrases.h"
#include "design/texts/stat_texts.h"

std::shared_ptr<const RuneItemData> RuneFormatter::KindOf(const RuneItem& rune) { return Tables::runes[rune.id]; }

std::string RuneFormatter::Name(const RuneItem& rune) {
    return Phrases::GetText("rune/runename_" + std::to_string(rune.id)) + " <color=#37742a>+" +
           std::to_string(rune.level) + "</color>";
}

std::string RuneFormatter::Stats(const RuneItem& rune) {
    std::string lines;
    if (const auto kind = KindOf(rune))
        for (const StatChange& bonus : kind->GetBonus(rune.star, rune.level))
            lines += (lines.empty() ? "" : "\n") + StatTexts::FullText(bonus);
    return lines;
}

std::string RuneFormatter::SetBonus(const RuneItem& rune, int sets) {
    const auto kind = KindOf(rune);
    if (!kind) return "";
    std::string text = Phrases::GetText("rune/rune_setof", {kind->setSize});
    for (const StatChange& bonus : kind->GetSetBonus())
        text += "\n" + StatTexts::SetBonusText(bonus.Scaled(float(sets)));
    return text;
}
