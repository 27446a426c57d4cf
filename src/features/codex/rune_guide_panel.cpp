#include "rune_guide_panel.h"

#include "base/build_settings.h"
#include "design/goods/rune_tables.h"
#include "design/texts/phrases.h"
#include "features/runes/rune_cell_ui.h"
#include "features/runes/rune_drop_info_scene.h"
#include "features/runes/rune_formatter.h"
#include "guide_unit_item_ui.h"
#include "screens/cells.h"
#include "screens/picture_names.h"
#include "screens/screen_stack.h"

REGISTER_COMPONENT(RuneGuidePanel)

void RuneGuidePanel::OnStart() {
    m_rune.star = BuildSettings::Instance().limitMaxStarRune;
    m_rune.level = BuildSettings::Instance().limitMaxEnhanceRune;
    const auto& rows = Tables::runes.All();
    const auto cells = GetCells<GuideUnitItemUI>(runeList->GetNode(), *cell, rows.size());
    for (size_t i = 0; i < cells.size(); ++i) {
        cells[i]->GetNode().name = "Rune_" + std::to_string(i);
        cells[i]->guideIcon->sprite = PictureNames::RuneIcon(rows[i]->id);
    }
    runeList->Select(0);
}

void RuneGuidePanel::OnSelectRune(int kind) {
    const auto& rows = Tables::runes.All();
    if (size_t(kind) >= rows.size()) return;
    m_rune.id = rows[size_t(kind)]->id;
    ShowRune();
}

// Adds `step` and wraps around within 0 to `highest`.
static int WrapStep(int value, int step, int highest) {
    const int count = highest + 1;
    return (value + count + step) % count;
}

void RuneGuidePanel::StepRuneStar(int step) {
    SetRuneStar(WrapStep(m_rune.star, step, BuildSettings::Instance().limitMaxStarRune));
}

void RuneGuidePanel::SetRuneStar(int star) {
    m_rune.star = star;
    ShowRune();
}

void RuneGuidePanel::StepRuneLevel(int step) {
    m_rune.level = WrapStep(m_rune.level, step, BuildSettings::Instance().limitMaxEnhanceRune);
    ShowRune();
}

void RuneGuidePanel::ShowOdds() { ScreenStack::Instance().PopUp(ChestOdds{RuneChests::ONE}); }

void RuneGuidePanel::ShowRune() {
    RuneCellUI::ShowRune(*runeIcon, &m_rune);
    for (size_t i = 0; i < stars.size(); ++i) stars[i]->SetActive(m_rune.star >= int(i));
    nameText->ShowKey("rune/runename_" + std::to_string(m_rune.id));
    levelText->SetText(Phrases::GetText("gameplay/level") + " " + std::to_string(m_rune.level));
    statsText->SetText(RuneFormatter::Stats(m_rune));
    runeSetText->SetText(RuneFormatter::SetBonus(m_rune));
}
