#include "guide_content_rune.h"

#include "base/build_settings.h"
#include "design/goods/rune_tables.h"
#include "design/texts/phrases.h"
#include "design/texts/stat_words.h"
#include "features/runes/rune_cell_ui.h"
#include "features/runes/rune_words.h"
#include "guide_unit_item_ui.h"
#include "screens/cells.h"
#include "screens/picture_names.h"

REGISTER_COMPONENT(GuideContentRune)

void GuideContentRune::OnStart() {
    m_rune.star = BuildSettings::Instance().limitMaxStarRune;
    m_rune.level = BuildSettings::Instance().limitMaxEnhanceRune;
    const auto& rows = Tables::runes.All();
    const auto cells = Cells<GuideUnitItemUI>(kinds->GetNode(), *cell, rows.size());
    for (size_t i = 0; i < cells.size(); ++i) {
        cells[i]->GetNode().name = "Rune_" + std::to_string(i);
        cells[i]->guideIcon->sprite = PictureNames::RuneIcon(rows[i]->id);
    }
    kinds->Choose(0);
}

void GuideContentRune::OnSelectRune(int kind) {
    const auto& rows = Tables::runes.All();
    if (size_t(kind) >= rows.size()) return;
    m_rune.id = rows[size_t(kind)]->id;
    ShowRune();
}

// After the last comes the first again.
static int Stepped(int value, int step, int highest) {
    const int count = highest + 1;
    return (value + count + step) % count;
}

void GuideContentRune::AddRuneStar(int step) {
    ChangeRuneStar(Stepped(m_rune.star, step, BuildSettings::Instance().limitMaxStarRune));
}

void GuideContentRune::ChangeRuneStar(int star) {
    m_rune.star = star;
    ShowRune();
}

void GuideContentRune::AddRuneLevel(int step) {
    m_rune.level = Stepped(m_rune.level, step, BuildSettings::Instance().limitMaxEnhanceRune);
    ShowRune();
}

void GuideContentRune::ShowRune() {
    RuneCellUI::Draw(*stone, &m_rune);
    for (size_t i = 0; i < stars.size(); ++i) stars[i]->SetActive(m_rune.star >= int(i));
    name->Show("rune/runename_" + std::to_string(m_rune.id));
    level->Write(Phrases::GetText("gameplay/level") + " " + std::to_string(m_rune.level));
    std::string lines;
    if (const auto kind = RuneWords::KindOf(m_rune))
        for (const StatValueItem& bonus : kind->GetBonus(m_rune.star, m_rune.level))
            lines += (lines.empty() ? "" : "\n") + StatWords::Tell(bonus);
    stats->Write(lines);
    set->Write(RuneWords::Set(m_rune));
}
