#include "rune_sum_ui.h"

#include "design/texts/stat_words.h"
#include "rune_cell_ui.h"
#include "rune_words.h"

REGISTER_COMPONENT(RuneSumUI)

void RuneSumUI::Show(const RuneItem& rune, int count) {
    RuneCellUI::Draw(*stone, &rune);
    title->Write(RuneWords::Name(rune) + (count > 1 ? " x" + std::to_string(count) : ""));
    const auto kind = RuneWords::KindOf(rune);
    if (!kind) return;
    std::string lines;
    for (StatValueItem bonus : kind->GetBonus(rune.star, rune.level)) {
        bonus.value *= float(count);  // the chance of extra damage stays
        lines += (lines.empty() ? "" : "\n") + StatWords::Tell(bonus);
    }
    stats->Write(lines);

    const int needed = std::max(int(kind->numberBonus), 1);
    set->Write(RuneWords::Set(rune, std::max(count / needed, 1)));
    setRect->alpha = count < needed ? 0.7f : 1;
}
