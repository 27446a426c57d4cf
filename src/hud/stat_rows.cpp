#include "stat_rows.h"

#include "base/build_settings.h"
#include "battle/towers/base_tower.h"
#include "design/texts/unit_words.h"
#include "ui/text.h"

REGISTER_COMPONENT(StatRows)

static std::string Whole(float number) { return std::to_string(int(number)); }
static std::string FromTo(float least, float most) { return Whole(least) + " - " + Whole(most); }
static std::string WordOr(const std::string& word, float number) {
    if (!BuildSettings::Instance().isTest) return word;
    char text[32];
    std::snprintf(text, sizeof text, "%.2f", number);
    return text;
}

void StatRows::Show(const char* row, const std::string& value) {
    Node* found = GetNode().Find(row);
    if (!found) return;
    found->SetActive(true);
    if (Node* text = found->Find("Value")) text->Get<Text>()->WritePlain(value);
}

void StatRows::Hide(const char* row) {
    if (Node* found = GetNode().Find(row)) found->SetActive(false);
}

void StatRows::ShowTroop(const BaseUnit& soldier) {
    Show("Health", Whole(soldier.maxHealth));
    Show("Armour", Whole(soldier.maxArmor));
    Show("Resistance", Whole(soldier.maxResistance));
    Show("Speed", UnitWords::GetMoveText(soldier.maxMoveSpeed));
}

void StatRows::ShowUnit(const BaseUnit& unit) {
    if (unit.As<BaseTower>()) return ShowTower(unit);
    Show("Health", Whole(unit.health) + "/" + Whole(unit.maxHealth));
    Show("Armour", Whole(unit.armor));
    Show("Resistance", Whole(unit.resistance));
    Show("Speed", WordOr(UnitWords::GetMoveText(unit.moveSpeed), unit.moveSpeed));
    Show("Damage", FromTo(unit.minDamage, unit.maxDamage));
    if (unit.maxRangedDamage > 0) Show("Ranged", FromTo(unit.minRangedDamage, unit.maxRangedDamage));
    else Hide("Ranged");
    Show("Range", WordOr(UnitWords::GetRangeText(unit.attackRange), unit.attackRange));
    Show("AttackSpeed", WordOr(UnitWords::GetAttackSpeedText(unit.attackSpeed), 1 / unit.attackSpeed));
}

void StatRows::ShowTower(const BaseUnit& unit) {
    const BaseTower& tower = *unit.As<BaseTower>();
    const BaseUnit* soldier = tower.Troop();
    for (const char* row : {"Health", "Armour", "Resistance", "Speed", "Ranged"}) Hide(row);
    if (soldier) ShowTroop(*soldier);
    Show("Damage",
         soldier ? FromTo(tower.minDamage, tower.maxDamage) : FromTo(tower.minRangedDamage, tower.maxRangedDamage));
    Show("Range", WordOr(UnitWords::GetRangeText(tower.maxAttackRange), tower.maxAttackRange));
    Show("AttackSpeed", WordOr(UnitWords::GetAttackSpeedText(tower.maxAttackSpeed), 1 / tower.maxAttackSpeed));
}
