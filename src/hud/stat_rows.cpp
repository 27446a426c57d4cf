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
    if (Node* text = found->Find("Value")) text->Get<Text>()->Write(value);
}

void StatRows::Hide(const char* row) {
    if (Node* found = GetNode().Find(row)) found->SetActive(false);
}

void StatRows::ShowUnit(const BaseUnit& unit) {
    Show("Health", Whole(unit.health) + "/" + Whole(unit.maxHealth));
    Show("Armour", UnitWords::GetArmourText(unit.armor));
    Show("Resistance", UnitWords::GetArmourText(unit.resistance));
    Show("Speed", WordOr(UnitWords::GetMoveText(unit.moveSpeed), unit.moveSpeed));
    Show("Damage", FromTo(unit.minDamage, unit.maxDamage));
    if (unit.maxRangedDamage > 0) Show("Ranged", FromTo(unit.minRangedDamage, unit.maxRangedDamage));
    else Hide("Ranged");
    Show("Range", WordOr(UnitWords::GetRangeText(unit.attackRange), unit.attackRange));
    Show("AttackSpeed", WordOr(UnitWords::GetAttackSpeedText(unit.attackSpeed), 1 / unit.attackSpeed));
}

StatRows::Numbers StatRows::OfTower(const BaseUnit& unit) {
    const BaseTower& tower = *unit.As<BaseTower>();
    const BaseUnit* soldier = tower.Troop();
    Numbers numbers{
        {"Damage",
         soldier ? FromTo(tower.minDamage, tower.maxDamage) : FromTo(tower.minRangedDamage, tower.maxRangedDamage)},
        {"Range", WordOr(UnitWords::GetRangeText(tower.maxAttackRange), tower.maxAttackRange)},
        {"AttackSpeed", WordOr(UnitWords::GetAttackSpeedText(tower.maxAttackSpeed), 1 / tower.maxAttackSpeed)}};
    if (soldier)
        numbers.insert({{"Health", Whole(soldier->maxHealth)},
                        {"Armour", UnitWords::GetArmourText(soldier->maxArmor)},
                        {"Resistance", UnitWords::GetArmourText(soldier->maxResistance)},
                        {"Speed", UnitWords::GetMoveText(soldier->maxMoveSpeed)}});
    return numbers;
}

void StatRows::Show(const Numbers& numbers) {
    for (const Node* row : GetNode().Children()) Hide(row->name.c_str());
    for (const auto& [row, value] : numbers) Show(row.c_str(), value);
}

void StatRows::ShowTower(const BaseUnit& tower) { Show(OfTower(tower)); }

void StatRows::ShowChange(const BaseUnit& tower, const BaseUnit* next) {
    Numbers numbers = OfTower(tower);
    if (next) {
        const Numbers then = OfTower(*next);
        std::erase_if(numbers, [&](const auto& now) { return then.at(now.first) == now.second; });
        for (auto& [row, value] : numbers) value += " \u2192 <color=#2f8f3a>" + then.at(row) + "</color>";
    } else {
        std::erase_if(numbers, [](const auto& now) { return now.second == "0"; });
    }
    Show(numbers);
}
