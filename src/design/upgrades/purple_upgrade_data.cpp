/*
 * Loads the violet star upgrades and prepares the numbers shown in their texts. ParseData turns
 * percentage columns into fractions for the game's calculations, and TextValues multiplies them by
 * 100 again for display. GetDescription picks one group of those numbers by its position, so the
 * order of the groups in TextValues has to follow the upgrade levels. A new percentage field needs
 * both conversions.
 */
#include "purple_upgrade_data.h"

#include "design/table.h"
#include "design/texts/fill_text.h"

std::string PurpleUpgradeData::GetDescription(int index, const std::string& plainText) const {
    const auto values = TextValues();
    // The cast turns a negative index into a huge number, so one comparison catches both ends of
    // the range. Outside it the result is an empty string, not the plain text.
    return size_t(index) < values.size() ? FillText(plainText, values[size_t(index)]) : "";
}

// Times are read with Read because they must not be scaled like the percentages.
void UpgradeArcherPurpleData::ParseData(const Row& row) {
    row.ReadPercent("increase_damage_percent", damageFraction);
    row.ReadPercent("increase_crit_damage_percent", critDamageBonus);
    row.ReadPercent("refund_gold_percent", refundGoldFraction);
    row.ReadPercent("increase_attack_speed_percent", attackSpeedFraction);
    row.ReadPercent("bonus_damage_rate", bonusDamageChance);
    row.ReadPercent("bonus_damage_by_resistance_percent", bonusDamageByResistanceFraction);
    row.ReadPercent("bonus_damage_by_armor_percent", bonusDamageByArmorFraction);
    row.ReadPercent("bonus_attack_speed_percent", bonusAttackSpeedFraction);
    row.Read("bonus_attack_speed_time", bonusAttackSpeedTime);
}
// A column value of 15 is stored as 0.15 and goes into the text as 15. The last group, for level
// 5, holds five numbers whose order must match the places in the text; armor comes before
// resistance there, unlike in ParseData.
std::vector<std::vector<float>> UpgradeArcherPurpleData::TextValues() const {
    return {{damageFraction * 100},
            {critDamageBonus * 100},
            {refundGoldFraction * 100},
            {attackSpeedFraction * 100},
            {bonusDamageChance * 100, bonusDamageByArmorFraction * 100, bonusDamageByResistanceFraction * 100,
             bonusAttackSpeedFraction * 100, bonusAttackSpeedTime}};
}

// Columns may be read in any order, since they are found by name; just the order in TextValues
// matters.
void UpgradeBarrackPurpleData::ParseData(const Row& row) {
    row.ReadPercent("increase_attack_speed_percent", attackSpeedFraction);
    row.ReadPercent("increase_health_percent", healthFraction);
    row.ReadPercent("refund_gold_percent", refundGoldFraction);
    row.ReadPercent("increase_damage_percent", damageFraction);
    row.ReadPercent("attack_rate_percent", stunChance);
    row.Read("stun_time", stunTime);
    row.ReadPercent("bonus_damage_from_stun_percent", bonusDamageFromStunFraction);
}
// In the level 5 group stunTime stands unscaled between two percentages.
std::vector<std::vector<float>> UpgradeBarrackPurpleData::TextValues() const {
    return {{attackSpeedFraction * 100},
            {healthFraction * 100},
            {refundGoldFraction * 100},
            {damageFraction * 100},
            {stunChance * 100, stunTime, bonusDamageFromStunFraction * 100}};
}

// The stack and the time are plain numbers, so they bypass ReadPercent.
void UpgradeGolemPurpleData::ParseData(const Row& row) {
    row.ReadPercent("increase_damage_percent", damageFraction);
    row.ReadPercent("increase_crit_rate_percent", critChanceBonus);
    row.ReadPercent("refund_gold_percent", refundGoldFraction);
    row.ReadPercent("ignore_armor_target_pervent", ignoredArmorFraction);
    row.ReadPercent("increase_attack_speed_percent", attackSpeedFraction);
    row.Read("attack_speed_stack", attackSpeedStack);
    row.Read("increase_attack_speed_time", attackSpeedTime);
}
// Level 5 combines the attack speed share with its stack and time, and only the share is
// multiplied by 100.
std::vector<std::vector<float>> UpgradeGolemPurpleData::TextValues() const {
    return {{damageFraction * 100},
            {critChanceBonus * 100},
            {refundGoldFraction * 100},
            {ignoredArmorFraction * 100},
            {attackSpeedFraction * 100, attackSpeedStack, attackSpeedTime}};
}

// attackStack, attackDamageAoe, slowTime and damageRadius are absolute numbers; the rest are
// shares.
void UpgradeMagePurpleData::ParseData(const Row& row) {
    row.ReadPercent("increase_attack_speed_percent", attackSpeedFraction);
    row.ReadPercent("increase_attack_range_percent", attackRangeFraction);
    row.ReadPercent("refund_gold_percent", refundGoldFraction);
    row.ReadPercent("increase_damage_percent", damageFraction);
    row.Read("attack_stack", attackStack);
    row.Read("attack_damage_aoe", attackDamageAoe);
    row.ReadPercent("slow_percent", slowFraction);
    row.Read("slow_time", slowTime);
    row.Read("damage_region", damageRadius);
}
// damageRadius is left out, so the level 5 text receives four numbers although the effect has
// five.
std::vector<std::vector<float>> UpgradeMagePurpleData::TextValues() const {
    return {{attackSpeedFraction * 100},
            {attackRangeFraction * 100},
            {refundGoldFraction * 100},
            {damageFraction * 100},
            {attackStack, attackDamageAoe, slowFraction * 100, slowTime}};
}

// The two durations, debuffTimeReduction and reviveProtectionTime, are read without conversion.
void UpgradeHeroPurpleData::ParseData(const Row& row) {
    row.ReadPercent("increase_move_speed_percent", moveSpeedFraction);
    row.ReadPercent("increase_crit_rate_percent", critChanceBonus);
    row.ReadPercent("increase_crit_damage_percent", critDamageBonus);
    row.Read("decrease_time_debuff_time", debuffTimeReduction);
    row.ReadPercent("bonus_damage_ignore_armor_percent", ignoredArmorFraction);
    row.ReadPercent("bonus_damage_ignore_resistance_percent", ignoredResistanceFraction);
    row.ReadPercent("reduce_take_damage_percent", damageReductionFraction);
    row.Read("anti_debuff_time", reviveProtectionTime);
}
// Level 2 has two numbers, as it raises both critical chance and critical damage. The level 4
// group carries the armor share alone; ignoredResistanceFraction is not passed to a text.
std::vector<std::vector<float>> UpgradeHeroPurpleData::TextValues() const {
    return {{moveSpeedFraction * 100},
            {critChanceBonus * 100, critDamageBonus * 100},
            {debuffTimeReduction},
            {ignoredArmorFraction * 100},
            {damageReductionFraction * 100, reviveProtectionTime}};
}
