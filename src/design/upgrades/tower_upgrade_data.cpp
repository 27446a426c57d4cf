/*
 * Loads the silver star upgrades and supplies the numbers for their texts. Values stay as the
 * table has them, so TextValues passes them on without scaling; the division by 100 happens in the
 * getters. The position of a group in TextValues is the upgrade level minus 1, and GetDescription
 * depends on that.
 */
#include "tower_upgrade_data.h"

#include "design/table.h"
#include "design/texts/fill_text.h"

std::string TowerUpgradeData::GetDescription(int index, const std::string& plainText) const {
    const auto values = TextValues();
    // A negative index becomes a huge number through the cast and fails the same check. Out of
    // range, the text comes back with nothing filled in.
    return size_t(index) < values.size() ? FillText(plainText, values[size_t(index)]) : plainText;
}

// The base call loads the columns shared by all items and must be kept when columns are added.
void UpgradeArcherTowerData::ParseData(const Row& row) {
    BaseItemData::ParseData(row);
    row.Read("a_damage_bonus", damagePercent);
    row.Read("a_range_bonus", rangePercent);
    row.Read("a_armor_ignore", armorIgnore);
    row.Read("a_reduce_cost", costReducedPercent);
    row.Read("a_poison_chance", poisonChance);
    row.Read("a_poison_damage", poisonDamage);
    row.Read("a_poison_time", poisonTime);
}
// Levels 1 to 4 show one number each; level 5 shows the poison's chance, damage and time in that
// order.
std::vector<std::vector<float>> UpgradeArcherTowerData::TextValues() const {
    return {
        {damagePercent}, {rangePercent}, {armorIgnore}, {costReducedPercent}, {poisonChance, poisonDamage, poisonTime}};
}

void UpgradeBarrackTowerData::ParseData(const Row& row) {
    BaseItemData::ParseData(row);
    row.Read("b_hp_bonus", hpPercent);
    row.Read("b_reduce_train_time", trainFaster);
    row.Read("b_bonus_armor", armor);
    row.Read("b_bonus_damage", damagePercent);
    row.Read("b_vampire_rate", lifeSteal);
}
// One number per level, so the list follows the levels directly.
std::vector<std::vector<float>> UpgradeBarrackTowerData::TextValues() const {
    return {{hpPercent}, {trainFaster}, {armor}, {damagePercent}, {lifeSteal}};
}

void UpgradeMageTowerData::ParseData(const Row& row) {
    BaseItemData::ParseData(row);
    row.Read("m_atk_spd_bonus", atkSpdPercent);
    row.Read("m_range_bonus", rangePercent);
    row.Read("m_resist_ignore", resistIgnore);
    row.Read("m_damage_bonus", damagePercent);
    row.Read("m_reduce_armor", armorReduce);
    row.Read("m_stack", stack);
}
std::vector<std::vector<float>> UpgradeMageTowerData::TextValues() const {
    // The int needs the explicit cast, because converting it to float inside braces is a narrowing
    // that does not compile.
    return {{atkSpdPercent}, {rangePercent}, {resistIgnore}, {damagePercent}, {armorReduce, float(stack)}};
}

void UpgradeGolemTowerData::ParseData(const Row& row) {
    BaseItemData::ParseData(row);
    row.Read("g_damage_bonus", damagePercent);
    row.Read("g_range_bonus", rangePercent);
    row.Read("g_reduce_cost", costReducedPercent);
    row.Read("g_stun_chance", stunChance);
    row.Read("g_stun_duration", stunDuration);
    row.Read("g_magic_damage_bonus", magicDamagePercent);
}
// The stun chance and duration share level 4, which puts the magic damage at level 5.
std::vector<std::vector<float>> UpgradeGolemTowerData::TextValues() const {
    return {{damagePercent}, {rangePercent}, {costReducedPercent}, {stunChance, stunDuration}, {magicDamagePercent}};
}

void UpgradeHeroData::ParseData(const Row& row) {
    BaseItemData::ParseData(row);
    row.Read("h_hp_per_level", hpPerLevel);
    row.Read("h_armor_bonus", armor);
    row.Read("h_vampire_rate", lifeSteal);
    row.Read("h_revive_faster", reviveFaster);
    row.Read("h_damage_per_level", damagePerLevel);
}
// The per-level amounts are shown as they are, not multiplied by the hero's level as in the
// getters.
std::vector<std::vector<float>> UpgradeHeroData::TextValues() const {
    return {{hpPerLevel}, {armor}, {lifeSteal}, {reviveFaster}, {damagePerLevel}};
}
