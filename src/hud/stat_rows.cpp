#include "stat_rows.h"

#include "base/build_settings.h"
#include "battle/heroes/base_hero.h"
#include "battle/towers/base_tower.h"
#include "design/texts/unit_words.h"
#include "ui/text.h"

REGISTER_COMPONENT(StatRows)

static std::string Whole(float number) { return std::to_string(int(number)); }
static std::string FromTo(float least, float most) { return Whole(least) + " - " + Whole(most); }
static std::string Exact(float number) { return Texts::Number(number, "0.00"); }
static std::string WordOr(const std::string& word, float number) {
    return BuildSettings::Instance().isTest ? Exact(number) : word;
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
    Show("Health", Whole(std::max<float>(unit.health, 1)) + "/" + Whole(unit.maxHealth));
    Show("Armour", UnitWords::GetArmourText(unit.armor));
    Show("Resistance", UnitWords::GetArmourText(unit.resistance));
    Show("Speed", WordOr(UnitWords::GetMoveText(unit.moveSpeed), unit.moveSpeed));
    if (unit.maxDamage > 0 || unit.maxRangedDamage <= 0) Show("Damage", FromTo(unit.minDamage, unit.maxDamage));
    else Hide("Damage");
    if (unit.maxRangedDamage > 0) Show("Ranged", FromTo(unit.minRangedDamage, unit.maxRangedDamage));
    else Hide("Ranged");
    Show("Range", WordOr(UnitWords::GetRangeText(unit.attackRange), unit.attackRange));
    Show("AttackSpeed", WordOr(UnitWords::GetAttackSpeedText(unit.attackSpeed), 1 / unit.attackSpeed));

    if (!BuildSettings::Instance().isTest) return;
    Show("Regeneration", Exact(unit.regenRate));
    Show("LifeSteal", Exact(unit.lifeSteal));
    Show("CritDamage", Exact(unit.critDamage));
    Show("CritRate", Exact(unit.critChance));
    const BaseHero* hero = unit.As<BaseHero>();
    Show("ReturnTime", Exact(hero ? hero->timeRevive : 0));
}

StatRows::Numbers StatRows::OfTower(const BaseUnit& unit) {
    const BaseTower& tower = *unit.As<BaseTower>();
    const BaseUnit* soldier = tower.Troop();
    const float least = soldier ? tower.minDamage : tower.minRangedDamage;
    const float most = soldier ? tower.maxDamage : tower.maxRangedDamage;
    const float reach = tower.maxAttackRange, pause = tower.maxAttackSpeed;
    Numbers numbers{{"Damage", {FromTo(least, most), least + most}},
                    {"Range", {WordOr(UnitWords::GetRangeText(reach), reach), reach}},
                    {"AttackSpeed", {WordOr(UnitWords::GetAttackSpeedText(pause), 1 / pause), -pause}}};
    if (!soldier) return numbers;
    numbers["Health"] = {Whole(soldier->maxHealth), soldier->maxHealth};
    numbers["Armour"] = {UnitWords::GetArmourText(soldier->maxArmor), soldier->maxArmor};
    numbers["Resistance"] = {UnitWords::GetArmourText(soldier->maxResistance), soldier->maxResistance};
    numbers["Speed"] = {UnitWords::GetMoveText(soldier->maxMoveSpeed), soldier->maxMoveSpeed};
    return numbers;
}

void StatRows::Show(const Numbers& numbers) {
    for (const Node* row : GetNode().Children()) Hide(row->name.c_str());
    for (const auto& [row, number] : numbers) Show(row.c_str(), number.text);
}

void StatRows::ShowTower(const BaseUnit& tower) { Show(OfTower(tower)); }

void StatRows::ShowChange(const BaseUnit& tower, const BaseUnit* upgrade) {
    const Numbers now = OfTower(tower);
    Numbers shown = upgrade ? OfTower(*upgrade) : now;
    std::erase_if(shown, [&](const auto& number) {
        const auto& [row, next] = number;
        return upgrade && now.contains(row) ? next.text == now.at(row).text : next.text == "0";
    });
    if (upgrade)
        for (auto& [row, next] : shown) {
            const auto before = now.find(row);  // some get their first soldiers
            const bool isBetter = before == now.end() || next.worth > before->second.worth;
            next.text = (before == now.end() ? "" : before->second.text + " \u2192 ") +
                        (isBetter ? "<color=#2f8f3a>" : "<color=#b8402c>") + next.text + "</color>";
        }
    Show(shown);
}
