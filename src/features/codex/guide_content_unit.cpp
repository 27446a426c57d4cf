#include "guide_content_unit.h"

#include "battle/towers/base_tower.h"
#include "design/texts/phrases.h"
#include "design/texts/unit_words.h"
#include "guide_unit_item_ui.h"
#include "screens/cells.h"

REGISTER_COMPONENT(GuideContentUnit)

void GuideContentUnit::ShowEnemies() {
    difficultyPanel->SetActive(true);
    ShowDifficulty();
    SetData(EnemyPages(m_difficulty));
}

void GuideContentUnit::ShowTowers() {
    difficultyPanel->SetActive(false);
    SetData(TowerPages());
}

void GuideContentUnit::SetData(std::vector<GuidePage> pages) {
    m_pages = std::move(pages);
    Node& grid = unitsToggleGroup->GetNode();
    const auto cells = Cells<GuideUnitItemUI>(grid, *cell, m_pages.size());
    for (size_t i = 0; i < cells.size(); ++i) {
        cells[i]->GetNode().name = "Unit_" + std::to_string(i);
        cells[i]->SetData(m_pages[i]);
    }
    list->SetOffset({});
    unitsToggleGroup->Choose(-1);  // the first may have been chosen before, for another unit
    unitsToggleGroup->Choose(0);
}

void GuideContentUnit::OnSelectUnit(int index) {
    if (size_t(index) >= m_pages.size()) return;
    const GuidePage& page = m_pages[size_t(index)];
    iconImage->sprite = page.picture;
    nameText->Write(page.name);
    skillText->Write(page.skill);
    skillText->GetNode().SetActive(!page.skill.empty());
    descriptionText->Write(page.description);
    ShowProperties(page);
    if (page.tower && !page.isLocked) page.tower->buildTowerVoices.Speak();
}

static std::string Whole(float number) { return std::to_string(int(number)); }
static std::string WithWord(float number, const std::string& word) {
    return Texts::Number(number, "0.00") + " (" + word + ")";
}

void GuideContentUnit::ShowProperties(const GuidePage& page) {
    const BaseUnitData& unit = *page.unit;
    const auto show = [&](const char* row, bool isThere, const std::string& value) {
        if (isThere) stats->Show(row, page.isLocked ? "?" : value);
        else stats->Hide(row);
    };
    show("Health", page.hasHealth, Whole(unit.health));
    show("Armour", page.hasHealth, UnitWords::GetArmourText(unit.armor));
    show("Resistance", page.hasHealth, UnitWords::GetArmourText(unit.resistance));
    show("Speed", page.walks, WithWord(unit.moveSpeed, UnitWords::GetMoveText(unit.moveSpeed)));

    // who fights hand to hand is known by those blows, even if he also shoots
    const float least = unit.minDamage >= 1 ? unit.minDamage : unit.minRangedDamage;
    const float most = unit.maxDamage >= 1 ? unit.maxDamage : unit.maxRangedDamage;
    show("Damage", least >= 1, Whole(least) + "-" + Whole(most));
    show("AttackSpeed", true,
         unit.attackSpeed > 0 ? WithWord(1 / unit.attackSpeed, UnitWords::GetAttackSpeedText(unit.attackSpeed)) : "0");
    show("Range", true, WithWord(unit.attackRange, UnitWords::GetRangeText(unit.attackRange)));
    show("CritRate", true, Phrases::Percent(int(unit.critChance)));
    show("CritDamage", true, Phrases::Percent(int(unit.critDamage)));
}

void GuideContentUnit::ChangeDifficulty(int step) {
    constexpr int kCount = 3;
    m_difficulty = DifficultyType((int(m_difficulty) + step + kCount) % kCount);
    ShowDifficulty();
    m_pages = EnemyPages(m_difficulty);  // the same units with other numbers
    OnSelectUnit(unitsToggleGroup->Chosen());
}

void GuideContentUnit::ShowDifficulty() {
    constexpr const char* kNames[] = {"map/map_mode_normal", "map/map_mode_hard", "map/map_mode_challenge"};
    difficultyText->Show(kNames[int(m_difficulty)]);
}
