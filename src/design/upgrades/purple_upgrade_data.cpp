#include "purple_upgrade_data.h"

#include "design/table.h"
#include "design/texts/fill_text.h"

std::string PurpleUpgradeData::GetDescription(int index, const std::string& plainText) const {
    const auto values = TextValues();
    return size_t(index) < values.size() ? FillText(plainText, values[size_t(index)]) : "";
}

void UpgradeArcherPurpleData::ParseData(const Row& row) {
    row.ReadPercent("increase_damage_percent", increaseDamagePercent);
    row.ReadPercent("increase_crit_damage_percent", increaseCritDamagePercent);
    row.ReadPercent("refund_gold_percent", refundGoldPercent);
    row.ReadPercent("increase_attack_speed_percent", increaseAttackSpeedPercent);
    row.ReadPercent("bonus_damage_rate", bonusDamageRate);
    row.ReadPercent("bonus_damage_by_resistance_percent", bonusDamageByResistancePercent);
    row.ReadPercent("bonus_damage_by_armor_percent", bonusDamageByArmorPercent);
    row.ReadPercent("bonus_attack_speed_percent", bonusAttackSpeedPercent);
    row.Read("bonus_attack_speed_time", bonusAttackSpeedTime);
}
std::vector<std::vector<float>> UpgradeArcherPurpleData::TextValues() const {
    return {{increaseDamagePercent * 100},
            {increaseCritDamagePercent * 100},
            {refundGoldPercent * 100},
            {increaseAttackSpeedPercent * 100},
            {bonusDamageRate * 100, bonusDamageByArmorPercent * 100, bonusDamageByResistancePercent * 100,
             bonusAttackSpeedPercent * 100, bonusAttackSpeedTime}};
}

void UpgradeBarrackPurpleData::ParseData(const Row& row) {
    row.ReadPercent("increase_attack_speed_percent", increaseAttackSpeedPercent);
    row.ReadPercent("increase_health_percent", increaseHealthPercent);
    row.ReadPercent("refund_gold_percent", refundGoldPercent);
    row.ReadPercent("increase_damage_percent", increaseDamagePercent);
    row.ReadPercent("attack_rate_percent", attackRatePercent);
    row.Read("stun_time", stunTime);
    row.ReadPercent("bonus_damage_from_stun_percent", bonusDamageFromStunPercent);
}
std::vector<std::vector<float>> UpgradeBarrackPurpleData::TextValues() const {
    return {{increaseAttackSpeedPercent * 100},
            {increaseHealthPercent * 100},
            {refundGoldPercent * 100},
            {increaseDamagePercent * 100},
            {attackRatePercent * 100, stunTime, bonusDamageFromStunPercent * 100}};
}

void UpgradeGolemPurpleData::ParseData(const Row& row) {
    row.ReadPercent("increase_damage_percent", increaseDamagePercent);
    row.ReadPercent("increase_crit_rate_percent", increaseCritRatePercent);
    row.ReadPercent("refund_gold_percent", refundGoldPercent);
    row.ReadPercent("ignore_armor_target_pervent", ignoreArmorTargetPercent);
    row.ReadPercent("increase_attack_speed_percent", increaseAttackSpeedPercent);
    row.Read("attack_speed_stack", attackSpeedStack);
    row.Read("increase_attack_speed_time", increaseAttackSpeedTime);
}
std::vector<std::vector<float>> UpgradeGolemPurpleData::TextValues() const {
    return {{increaseDamagePercent * 100},
            {increaseCritRatePercent * 100},
            {refundGoldPercent * 100},
            {ignoreArmorTargetPercent * 100},
            {increaseAttackSpeedPercent * 100, attackSpeedStack, increaseAttackSpeedTime}};
}

void UpgradeMagePurpleData::ParseData(const Row& row) {
    row.ReadPercent("increase_attack_speed_percent", increaseAttackSpeedPercent);
    row.ReadPercent("increase_attack_range_percent", increaseAttackRangePercent);
    row.ReadPercent("refund_gold_percent", refundGoldPercent);
    row.ReadPercent("increase_damage_percent", increaseDamagePercent);
    row.Read("attack_stack", attackStack);
    row.Read("attack_damage_aoe", attackDamageAoe);
    row.ReadPercent("slow_percent", slowPercent);
    row.Read("slow_time", slowTime);
    row.Read("damage_region", damageRadius);
}
std::vector<std::vector<float>> UpgradeMagePurpleData::TextValues() const {
    return {{increaseAttackSpeedPercent * 100},
            {increaseAttackRangePercent * 100},
            {refundGoldPercent * 100},
            {increaseDamagePercent * 100},
            {attackStack, attackDamageAoe, slowPercent * 100, slowTime}};
}

void UpgradeHeroPurpleData::ParseData(const Row& row) {
    row.ReadPercent("increase_move_speed_percent", increaseMoveSpeedPercent);
    row.ReadPercent("increase_crit_rate_percent", increaseCritRatePercent);
    row.ReadPercent("increase_crit_damage_percent", increaseCritDamagePercent);
    row.Read("decrease_time_debuff_time", debuffTimeReduction);
    row.ReadPercent("bonus_damage_ignore_armor_percent", bonusDamageIgnoreArmorPercent);
    row.ReadPercent("bonus_damage_ignore_resistance_percent", bonusDamageIgnoreResistancePercent);
    row.ReadPercent("reduce_take_damage_percent", damageTakenReductionPercent);
    row.Read("anti_debuff_time", antiDebuffTime);
}
std::vector<std::vector<float>> UpgradeHeroPurpleData::TextValues() const {
    return {{increaseMoveSpeedPercent * 100},
            {increaseCritRatePercent * 100, increaseCritDamagePercent * 100},
            {debuffTimeReduction},
            {bonusDamageIgnoreArmorPercent * 100},
            {damageTakenReductionPercent * 100, antiDebuffTime}};
}
