#include "unit_guide_panel.h"

#include "battle/towers/base_tower.h"
#include "design/texts/phrases.h"
#include "design/texts/unit_texts.h"
#include "guide_unit_item_ui.h"
#include "screens/cells.h"

REGISTER_COMPONENT(UnitGuidePanel)

void UnitGuidePanel::ShowEnemies() {
    difficultyPanel->SetActive(true);
    ShowDifficulty();
    ShowPages(EnemyPages(m_difficulty));
}

void UnitGuidePanel::ShowTowers() {
    difficultyPanel->SetActive(false);
    ShowPages(TowerPages());
}

void UnitGuidePanel::ShowPages(std::vector<GuidePage> pages) {
    m_pages = std::move(pages);
    Node& grid = unitsToggleGroup->GetNode();
    const auto cells = GetCells<GuideUnitItemUI>(grid, *cell, m_pages.size());
    for (size_t i = 0; i < cells.size(); ++i) {
        cells[i]->GetNode().name = "Unit_" + std::to_string(i);
        cells[i]->SetData(m_pages[i]);
    }
    list->SetOffset({});
    unitsToggleGroup->Select(-1);  // otherwise Select(0) does nothing if 0 was selected before
    unitsToggleGroup->Select(0);
}

void UnitGuidePanel::OnSelectUnit(int index) {
    if (size_t(index) >= m_pages.size()) return;
    const GuidePage& page = m_pages[size_t(index)];
    iconImage->sprite = page.picture;
    nameText->SetText(page.name);
    skillText->SetText(page.skill);
    skillText->GetNode().SetActive(!page.skill.empty());
    descriptionText->SetText(page.description);
    ShowStats(page);
    if (page.tower && !page.isLocked) page.tower->buildTowerVoices.PlayVoice();
}

static std::string IntegerText(float number) { return std::to_string(int(number)); }
static std::string NumberWithRating(float number, const std::string& word) {
    return Texts::FormatNumber(number, "0.00") + " (" + word + ")";
}

void UnitGuidePanel::ShowStats(const GuidePage& page) {
    const BaseUnitData& unit = *page.unit;
    const auto show = [&](const char* row, bool isShown, const std::string& value) {
        if (isShown) stats->Show(row, page.isLocked ? "?" : value);
        else stats->Hide(row);
    };
    show("Health", page.hasHealth, IntegerText(unit.health));
    show("Armour", page.hasHealth, UnitTexts::GetArmorText(unit.armor));
    show("Resistance", page.hasHealth, UnitTexts::GetArmorText(unit.resistance));
    show("Speed", page.canMove, NumberWithRating(unit.moveSpeed, UnitTexts::GetMoveText(unit.moveSpeed)));

    // a unit with both kinds of attack shows its melee damage
    const float min = unit.minDamage >= 1 ? unit.minDamage : unit.minRangedDamage;
    const float max = unit.maxDamage >= 1 ? unit.maxDamage : unit.maxRangedDamage;
    show("Damage", min >= 1, IntegerText(min) + "-" + IntegerText(max));
    show("AttackSpeed", true,
         unit.attackInterval > 0
             ? NumberWithRating(1 / unit.attackInterval, UnitTexts::GetAttackSpeedText(unit.attackInterval))
             : "0");
    show("Range", true, NumberWithRating(unit.attackRange, UnitTexts::GetRangeText(unit.attackRange)));
    show("CritRate", true, Phrases::Percent(int(unit.critChance)));
    show("CritDamage", true, Phrases::Percent(int(unit.critDamage)));
}

void UnitGuidePanel::ChangeDifficulty(int step) {
    constexpr int kCount = 3;
    m_difficulty = DifficultyType((int(m_difficulty) + step + kCount) % kCount);
    ShowDifficulty();
    m_pages = EnemyPages(m_difficulty);  // the same units with other stats
    OnSelectUnit(unitsToggleGroup->SelectedIndex());
}

void UnitGuidePanel::ShowDifficulty() {
    constexpr const char* kNames[] = {"map/map_mode_normal", "map/map_mode_hard", "map/map_mode_challenge"};
    difficultyText->ShowKey(kNames[int(m_difficulty)]);
}
