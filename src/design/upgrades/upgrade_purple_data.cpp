/*
 * Turns table rows into the numbers behind each purple upgrade, and those numbers into display
 * text. ParseData stores percents as fractions through ReadPercent, while times, stacks and other
 * plain amounts go through Read. Figures then lists them by upgrade position with the fractions
 * multiplied by 100, and GetDescription hands one entry of that list to FillText. A figure that
 * moves to another upgrade therefore has to move in Figures and in the getters of the header as
 * well.
 */
#include "upgrade_purple_data.h"

#include "design/table.h"
#include "design/texts/fill_text.h"

// The cast turns a negative index into a huge number, so it fails the same bounds test as one past
// the end and gives an empty text.
std::string IUpgradeStarPurpleData::GetDescription(int index, const std::string& plainText) const {
    const auto figures = Figures();
    return size_t(index) < figures.size() ? FillText(plainText, figures[size_t(index)]) : "";
}

// Gives nothing before level 3. With a fraction of 0.5, a cost of 175 and a sale at 100, the loss
// of 75 yields 37, as int drops the half; a sale above the cost counts as a loss of 0.
int UpgradeTowerPurpleData::GetRefundGold(int level, int sellCost, int cost) const {
    return level < 3 ? 0 : int(refund_gold_percent * float(std::max(cost - sellCost, 0)));
}

void UpgradeArcherPurpleData::ParseData(const Row& row) {
    row.ReadPercent("increase_damage_percent", increase_damage_percent);
    row.ReadPercent("increase_crit_damage_percent", increase_crit_damage_percent);
    row.ReadPercent("refund_gold_percent", refund_gold_percent);
    row.ReadPercent("increase_attack_speed_percent", increase_attack_speed_percent);
    row.ReadPercent("bonus_damage_rate", bonus_damage_rate);
    row.ReadPercent("bonus_damage_by_resistance_percent", bonus_damage_by_resistance_percent);
    row.ReadPercent("bonus_damage_by_armor_percent", bonus_damage_by_armor_percent);
    row.ReadPercent("bonus_attack_speed_percent", bonus_attack_speed_percent);
    row.Read("bonus_attack_speed_time", bonus_attack_speed_time);
}
// The outer position is the upgrade index, the inner order is the one FillText receives. The fifth
// entry puts armor before resistance, the reverse of the reading order above, and leaves the time
// unscaled.
std::vector<std::vector<float>> UpgradeArcherPurpleData::Figures() const {
    return {{increase_damage_percent * 100},
            {increase_crit_damage_percent * 100},
            {refund_gold_percent * 100},
            {increase_attack_speed_percent * 100},
            {bonus_damage_rate * 100, bonus_damage_by_armor_percent * 100, bonus_damage_by_resistance_percent * 100,
             bonus_attack_speed_percent * 100, bonus_attack_speed_time}};
}

void UpgradeBarrackPurpleData::ParseData(const Row& row) {
    row.ReadPercent("increase_attack_speed_percent", increase_attack_speed_percent);
    row.ReadPercent("increase_health_percent", increase_health_percent);
    row.ReadPercent("refund_gold_percent", refund_gold_percent);
    row.ReadPercent("increase_damage_percent", increase_damage_percent);
    row.ReadPercent("attack_rate_percent", attack_rate_percent);
    row.Read("stun_time", stun_time);
    row.ReadPercent("bonus_damage_from_stun_percent", bonus_damage_from_stun_percent);
}
// Only fractions are scaled: an attack_rate_percent of 0.1 becomes 10, while a stun_time of 2
// between the two percents stays 2.
std::vector<std::vector<float>> UpgradeBarrackPurpleData::Figures() const {
    return {{increase_attack_speed_percent * 100},
            {increase_health_percent * 100},
            {refund_gold_percent * 100},
            {increase_damage_percent * 100},
            {attack_rate_percent * 100, stun_time, bonus_damage_from_stun_percent * 100}};
}

void UpgradeGolemPurpleData::ParseData(const Row& row) {
    row.ReadPercent("increase_damage_percent", increase_damage_percent);
    row.ReadPercent("increase_crit_rate_percent", increase_crit_rate_percent);
    row.ReadPercent("refund_gold_percent", refund_gold_percent);
    row.ReadPercent("ignore_armor_target_pervent", ignore_armor_target_percent);
    row.ReadPercent("increase_attack_speed_percent", increase_attack_speed_percent);
    row.Read("attack_speed_stack", attack_speed_stack);
    row.Read("increase_attack_speed_time", increase_attack_speed_time);
}
// The stack and the time are passed on as read, so the last entry mixes one scaled figure with two
// plain ones.
std::vector<std::vector<float>> UpgradeGolemPurpleData::Figures() const {
    return {{increase_damage_percent * 100},
            {increase_crit_rate_percent * 100},
            {refund_gold_percent * 100},
            {ignore_armor_target_percent * 100},
            {increase_attack_speed_percent * 100, attack_speed_stack, increase_attack_speed_time}};
}

void UpgradeMagePurpleData::ParseData(const Row& row) {
    row.ReadPercent("increase_attack_speed_percent", increase_attack_speed_percent);
    row.ReadPercent("increase_attack_range_percent", increase_attack_range_percent);
    row.ReadPercent("refund_gold_percent", refund_gold_percent);
    row.ReadPercent("increase_damage_percent", increase_damage_percent);
    row.Read("attack_stack", attack_stack);
    row.Read("attack_damage_aoe", attack_damage_aoe);
    row.ReadPercent("slow_percent", slow_percent);
    row.Read("slow_time", slow_time);
    row.Read("damage_region", damage_region);
}
// In the last entry only slow_percent is a fraction, so it alone is multiplied.
std::vector<std::vector<float>> UpgradeMagePurpleData::Figures() const {
    return {{increase_attack_speed_percent * 100},
            {increase_attack_range_percent * 100},
            {refund_gold_percent * 100},
            {increase_damage_percent * 100},
            {attack_stack, attack_damage_aoe, slow_percent * 100, slow_time}};
}

void UpgradeHeroPurpleData::ParseData(const Row& row) {
    row.ReadPercent("increase_move_speed_percent", increase_move_speed_percent);
    row.ReadPercent("increase_crit_rate_percent", increase_crit_rate_percent);
    row.ReadPercent("increase_crit_damage_percent", increase_crit_damage_percent);
    row.Read("decrease_time_debuff_time", decrease_time_debuff_time);
    row.ReadPercent("bonus_damage_ignore_armor_percent", bonus_damage_ignore_armor_percent);
    row.ReadPercent("bonus_damage_ignore_resistance_percent", bonus_damage_ignore_resistance_percent);
    row.ReadPercent("reduce_take_damage_percent", reduce_take_damage_percent);
    row.Read("anti_debuff_time", anti_debuff_time);
}
// The second entry holds two figures because level 2 gives both; the third is a time and so is not
// multiplied by 100.
std::vector<std::vector<float>> UpgradeHeroPurpleData::Figures() const {
    return {{increase_move_speed_percent * 100},
            {increase_crit_rate_percent * 100, increase_crit_damage_percent * 100},
            {decrease_time_debuff_time},
            {bonus_damage_ignore_armor_percent * 100},
            {reduce_take_damage_percent * 100, anti_debuff_time}};
}
