#include "stat_rows.h"

#include "base/build_settings.h"
#include "battle/heroes/base_hero.h"
#include "battle/towers/base_tower.h"
#include "design/texts/unit_texts.h"
#include "ui/text.h"

REGISTER_COMPONENT(StatRows)

static std::string IntegerText(float number) { return std::to_string(int(number)); }
static std::string RangeText(float min, float max) { return IntegerText(min) + " - " + IntegerText(max); }
static std::string DecimalText(float number) { return Texts::FormatNumber(number, "0.00"); }
static std::string WordOrNumber(const std::string& word, float number) {
    return BuildSettings::Instance().isTest ? DecimalText(number) : word;
}

void StatRows::Show(const char* row, const std::string& value) {
    Node* found = GetNode().Find(row);
    if (!found) return;
    found->SetActive(true);
    if (Node* text = found->Find("Value")) text->Get<Text>()->SetText(value);
}

void StatRows::Hide(const char* row) {
    if (Node* found = GetNode().Find(row)) found->SetActive(false);
}

void StatRows::ShowUnit(const BaseUnit& unit) {
    Show("Health", IntegerText(std::max<float>(unit.health, 1)) + "/" + IntegerText(unit.maxHealth));
    Show("Armour", UnitTexts::GetArmorText(unit.armor));
    Show("Resistance", UnitTexts::GetArmorText(unit.resistance));
    Show("Speed", WordOrNumber(UnitTexts::GetMoveText(unit.moveSpeed), unit.moveSpeed));
    if (unit.maxDamage > 0 || unit.maxRangedDamage <= 0) Show("Damage", RangeText(unit.minDamage, unit.maxDamage));
    else Hide("Damage");
    if (unit.maxRangedDamage > 0) Show("Ranged", RangeText(unit.minRangedDamage, unit.maxRangedDamage));
    else Hide("Ranged");
    Show("Range", WordOrNumber(UnitTexts::GetRangeText(unit.attackRange), unit.attackRange));
    Show("AttackSpeed", WordOrNumber(UnitTexts::GetAttackSpeedText(unit.attackInterval), 1 / unit.attackInterval));

    if (!BuildSettings::Instance().isTest) return;
    Show("Regeneration", DecimalText(unit.regenRate));
    Show("LifeSteal", DecimalText(unit.lifeSteal));
    Show("CritDamage", DecimalText(unit.critDamage));
    Show("CritRate", DecimalText(unit.critChance));
    const BaseHero* hero = unit.As<BaseHero>();
    Show("ReturnTime", DecimalText(hero ? hero->reviveTime : 0));
}

StatRows::Numbers StatRows::OfTower(const BaseUnit& unit, bool hasBonuses) {
    const BaseTower& tower = *unit.As<BaseTower>();
    const BaseUnit* soldier = tower.TrainedUnit();
    const float min = soldier ? tower.minDamage : tower.minRangedDamage;
    const float max = soldier ? tower.maxDamage : tower.maxRangedDamage;
    const float reach = hasBonuses ? tower.attackRange : tower.maxAttackRange;
    const float pause = hasBonuses ? tower.attackInterval : tower.maxAttackInterval;
    Numbers numbers{{"Damage", {RangeText(min, max), min + max}},
                    {"Range", {WordOrNumber(UnitTexts::GetRangeText(reach), reach), reach}},
                    {"AttackSpeed", {WordOrNumber(UnitTexts::GetAttackSpeedText(pause), 1 / pause), -pause}}};
    if (!soldier) return numbers;
    numbers["Health"] = {IntegerText(soldier->maxHealth), soldier->maxHealth};
    numbers["Armour"] = {UnitTexts::GetArmorText(soldier->maxArmor), soldier->maxArmor};
    numbers["Resistance"] = {UnitTexts::GetArmorText(soldier->maxResistance), soldier->maxResistance};
    numbers["Speed"] = {UnitTexts::GetMoveText(soldier->maxMoveSpeed), soldier->maxMoveSpeed};
    return numbers;
}

void StatRows::Show(const Numbers& numbers) {
    for (const Node* row : GetNode().Children()) Hide(row->name.c_str());
    for (const auto& [row, number] : numbers) Show(row.c_str(), number.text);
}

void StatRows::ShowTower(const BaseUnit& tower) { Show(OfTower(tower)); }

void StatRows::ShowChange(const BaseUnit& tower, const BaseUnit* upgrade) {
    const Numbers now = OfTower(tower, !upgrade);  // a bonus that the upgrade will have, too, is no difference
    Numbers shown = upgrade ? OfTower(*upgrade) : now;
    std::erase_if(shown, [&](const auto& number) {
        const auto& [row, next] = number;
        return upgrade && now.contains(row) ? next.text == now.at(row).text : next.text == "0";
    });
    if (upgrade)
        for (auto& [row, next] : shown) {
            const auto before = now.find(row);  // missing if only the upgrade has soldiers
            const bool isBetter = before == now.end() || next.worth > before->second.worth;
            next.text = (before == now.end() ? "" : before->second.text + " \u2192 ") +
                        (isBetter ? "<color=#37742a>" : "<color=#b8321f>") + next.text + "</color>";
        }
    Show(shown);
}
