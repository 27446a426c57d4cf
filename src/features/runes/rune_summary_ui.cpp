#include "rune_summary_ui.h"

#include "design/texts/stat_texts.h"
#include "rune_cell_ui.h"
#include "rune_formatter.h"

REGISTER_COMPONENT(RuneSummaryUI)

void RuneSummaryUI::Show(const RuneItem& rune, int count) {
    RuneCellUI::ShowRune(*runeIcon, &rune);
    title->SetText(RuneFormatter::Name(rune) + (count > 1 ? " x" + std::to_string(count) : ""));
    const auto kind = RuneFormatter::KindOf(rune);
    if (!kind) return;
    std::string lines;
    for (const StatChange& bonus : kind->GetBonus(rune.star, rune.level))
        lines += (lines.empty() ? "" : "\n") + StatTexts::FullText(bonus.Scaled(float(count)));
    stats->SetText(lines);

    const int needed = std::max(int(kind->setSize), 1);
    setText->SetText(RuneFormatter::SetBonus(rune, std::max(count / needed, 1)));
    setRect->alpha = count < needed ? 0.7f : 1;
}
