#include "tower_upgrade_data.h"

#include "design/table.h"
#include "design/texts/fill_text.h"

std::string TowerUpgradeData::GetDescription(int index, const std::string& plainText) const {
    const std::vector<float> figures = Figures(index);
    return figures.empty() ? plainText : FillText(plainText, figures);
}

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
std::vector<float> UpgradeArcherTowerData::Figures(int index) const {
    switch (index) {
        case 0:
            return {damagePercent};
        case 1:
            return {rangePercent};
        case 2:
            return {armorIgnore};
        case 3:
            return {costReducedPercent};
        case 4:
            return {poisonChance, poisonDamage, poisonTime};
    }
    return {};
}

void UpgradeBarrackTowerData::ParseData(const Row& row) {
    BaseItemData::ParseData(row);
    row.Read("b_hp_bonus", hpPercent);
    row.Read("b_reduce_train_time", trainFaster);
    row.Read("b_bonus_armor", armor);
    row.Read("b_bonus_damage", damagePercent);
    row.Read("b_vampire_rate", lifeSteal);
}
std::vector<float> UpgradeBarrackTowerData::Figures(int index) const {
    const float figures[] = {hpPercent, trainFaster, armor, damagePercent, lifeSteal};
    return index < 0 || index > 4 ? std::vector<float>() : std::vector{figures[index]};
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
std::vector<float> UpgradeMageTowerData::Figures(int index) const {
    switch (index) {
        case 0:
            return {atkSpdPercent};
        case 1:
            return {rangePercent};
        case 2:
            return {resistIgnore};
        case 3:
            return {damagePercent};
        case 4:
            return {armorReduce, float(stack)};
    }
    return {};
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
std::vector<float> UpgradeGolemTowerData::Figures(int index) const {
    switch (index) {
        case 0:
            return {damagePercent};
        case 1:
            return {rangePercent};
        case 2:
            return {costReducedPercent};
        case 3:
            return {stunChance, stunDuration};
        case 4:
            return {magicDamagePercent};
    }
    return {};
}

void UpgradeHeroData::ParseData(const Row& row) {
    BaseItemData::ParseData(row);
    row.Read("h_hp_per_level", hpPerLevel);
    row.Read("h_armor_bonus", armor);
    row.Read("h_vampire_rate", lifeSteal);
    row.Read("h_revive_faster", reviveFaster);
    row.Read("h_damage_per_level", damagePerLevel);
}
std::vector<float> UpgradeHeroData::Figures(int index) const {
    const float figures[] = {hpPerLevel, armor, lifeSteal, reviveFaster, damagePerLevel};
    return index < 0 || index > 4 ? std::vector<float>() : std::vector{figures[index]};
}
