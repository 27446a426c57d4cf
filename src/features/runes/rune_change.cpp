#include "rune_change.h"

#include "design/goods/rune_item_data.h"
#include "design/goods/rune_tables.h"
#include "design/texts/phrases.h"
#include "design/texts/stat_texts.h"
#include "design/units/stat_change.h"

using Stats = std::vector<StatChange>;

static Stats SumStats(const Runes& runes) {
    Stats sum;
    for (const auto& rune : runes) {
        const auto kind = Tables::runes[rune->id];
        if (!kind) continue;
        for (const StatChange& stat : kind->GetBonus(rune->star, rune->level)) {
            const auto found = std::ranges::find(sum, stat.type, &StatChange::type);
            if (found == sum.end()) sum.push_back(stat);
            else found->Add(stat);
        }
    }
    return sum;
}

static Stats CompareStats(const Runes& before, const Runes& after) {
    Stats change = SumStats(after);
    for (const StatChange& old : SumStats(before)) {
        const auto found = std::ranges::find(change, old.type, &StatChange::type);
        if (found == change.end()) change.push_back(old.Negated());
        else found->Subtract(old);
    }
    return change;
}

static Stats CompareSetBonuses(const Runes& before, const Runes& after) {
    const auto setsBefore = RuneBag::GetSetBonuses(before), setsAfter = RuneBag::GetSetBonuses(after);
    Stats change;
    for (const auto& kind : Tables::runes) {
        const auto addedSets = std::ranges::count(setsAfter, kind) - std::ranges::count(setsBefore, kind);
        if (addedSets == 0) continue;
        for (const StatChange& stat : kind->GetSetBonus())
            change.push_back(addedSets > 0 ? stat.Scaled(float(addedSets)) : stat.Scaled(float(-addedSets)).Negated());
    }
    return change;
}

template<class Format>
static std::string Lines(const Stats& change, const std::string& increaseColour, const std::string& decreaseColour,
                         const Format& format) {
    std::string text;
    for (const StatChange& stat : change) {
        if (std::abs(stat.value) < 0.00005f) continue;  // rounding errors, from adding the runes in another order
        // Stats where less is better have no sign, such as "Respawn 0.50s": the colour shows whether they improve.
        const char* sign = StatTexts::IsLowerBetter(stat.type) ? "" : stat.isNegative ? "-" : "+";
        text +=
            "<color=" + (stat.isNegative ? decreaseColour : increaseColour) + ">" + format(stat, sign) + "</color>\n";
    }
    return text;
}

std::string DescribeRuneChange(const Runes& before, const Runes& after, const std::string& increaseColour,
                               const std::string& decreaseColour) {
    const std::string sets =
        Lines(CompareSetBonuses(before, after), increaseColour, decreaseColour,
              [](const auto& stat, const char* sign) { return StatTexts::SetBonusText(stat, sign); });
    const auto kind = Tables::runes[0];
    std::string all = Lines(CompareStats(before, after), increaseColour, decreaseColour,
                            [](const auto& stat, const char* sign) { return StatTexts::ShortText(stat, sign); });
    if (!sets.empty() && kind) all += Phrases::GetText("rune/rune_setof", {kind->setSize}) + "\n" + sets;
    return all.substr(0, all.find_last_not_of('\n') + 1);
}
