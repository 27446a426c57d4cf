/*
 * Applies power item upgrades to an item's stats, each derived class serving one kind of item.
 * ParseData reads the type and value, and a derived class reads its extra figures after calling
 * the base. ApplyUpgrade picks the stat by type and changes it through Add, which refuses a result
 * below zero. The item is changed in place, so applying the same upgrade twice counts it twice.
 */
#include "power_up_upgrade_data.h"

#include "fill_text.h"
#include "frame/log.h"
#include "table.h"

std::string PowerUpUpgradeData::GetDescription(int index, const std::string& plainText) const {
    return FillText(plainText, Figures(index));
}

void PowerUpUpgradeData::ParseData(const Row& row) {
    type = row.Need<int>("type");
    row.ReadGiven("value", value);
}

// Refuses the whole change instead of clamping: a cooldown of 5 changed by -6 stays 5 and is
// logged, while -5 is accepted and gives 0.
void PowerUpUpgradeData::Add(float& number, float change) const {
    if (number + change >= 0) number += change;
    else
        Log::Error("[PowerUp] upgrade " + std::to_string(type) + " would make " + std::to_string(number) + " negative");
}

void MeteorUpgradeData::ParseData(const Row& row) {
    PowerUpUpgradeData::ParseData(row);
    row.ReadGiven("burn_percent", burnPercent);
}
// static_cast checks nothing at run time, so the caller must pass a MeteorItemData. A type without
// a case leaves the item as it was.
void MeteorUpgradeData::ApplyUpgrade(PowerUpItemData& item) const {
    auto& meteor = static_cast<MeteorItemData&>(item);
    switch (type) {
        case IGNORE_MAGIC_RESISTANCE:
            return Add(meteor.IgnoreResistance, value / 100);
        case DECREASE_COOLDOWN:
            return Add(meteor.Cooldown, -value);
        // The share is taken from the current radius, so repeated upgrades compound: 4 with a
        // value of 25 becomes 5, then 6.25.
        case INCREASE_AOE:
            return Add(meteor.Radius, meteor.Radius * value / 100);
        case INCREASE_DAMAGE:
            return Add(meteor.Damage, value);
        // Here value raises the time and burnPercent the strength; a burn_percent of 5 adds 0.05.
        case CREATE_BURN_EFFECT:
            Add(meteor.DamagePercentTime, value);
            return Add(meteor.DamagePercent, burnPercent / 100);
    }
}

void FrozenUpgradeData::ApplyUpgrade(PowerUpItemData& item) const {
    auto& frozen = static_cast<FrozenItemData&>(item);
    switch (type) {
        case INCREASE_DURATION:
            return Add(frozen.SlowTime, value);
        case DECREASE_COOLDOWN:
            return Add(frozen.Cooldown, -value);
        case INCREASE_AOE:
            return Add(frozen.AreaOfEffect, frozen.AreaOfEffect * value / 100);
        case CREATE_TRUE_DAMAGE_EFFECT:
            return Add(frozen.DamagePerSec, value);
        // The same value goes to both stats, and each Add is checked on its own.
        case DECREASE_ARMOR_RESISTANCE:
            Add(frozen.ReduceArmor, value);
            return Add(frozen.ReduceResistance, value);
    }
}

void HealingUpgradeData::ApplyUpgrade(PowerUpItemData& item) const {
    auto& ward = static_cast<HealingWardItemData&>(item);
    switch (type) {
        case INCREASE_DURATION:
            return Add(ward.Duration, value);
        // Negated, so a positive number in the table shortens the cooldown.
        case DECREASE_COOLDOWN:
            return Add(ward.Cooldown, -value);
        case INCREASE_AOE:
            return Add(ward.AreaOfEffect, ward.AreaOfEffect * value / 100);
        case INCREASE_HP_REGEN:
            return Add(ward.HealPerSecond, value);
        case CREASE_IMMORTAL_EFFECT:
            return Add(ward.ImmortalTime, value);
    }
}

// The extra figures are read whatever the row's type; Figures and ApplyUpgrade pick the ones that
// matter.
void DedarUpgradeData::ParseData(const Row& row) {
    PowerUpUpgradeData::ParseData(row);
    row.ReadGiven("increase_armor_resistance", increaseArmorResistance);
    row.ReadGiven("increase_attack_speed", increaseAttackSpeed);
    row.ReadGiven("stun_duration", stunDuration);
}
// The cases test index rather than type, so an upgrade's position has to equal its type number to
// get the right pair of figures.
std::vector<float> DedarUpgradeData::Figures(int index) const {
    switch (index) {
        case INCREASE_HP_ARMOR_RESISTANCE:
            return {value, increaseArmorResistance};
        case INCREASE_DAMAGE_ATTACK_SPEED:
            return {value, increaseAttackSpeed};
        case INCREASE_STUN:
            return {value, stunDuration};
        default:
            return {value};
    }
}
void DedarUpgradeData::ApplyUpgrade(PowerUpItemData& item) const {
    auto& dedar = static_cast<DedarItemData&>(item);
    switch (type) {
        case INCREASE_HP_ARMOR_RESISTANCE:
            Add(dedar.Hp, value);
            Add(dedar.Armor, increaseArmorResistance);
            return Add(dedar.Resistance, increaseArmorResistance);
        case DECREASE_COOLDOWN_BY_ATTACK:
            return Add(dedar.ReduceCooldown, value);
        case INCREASE_LIFE_STEAL:
            return Add(dedar.LifeSteal, value / 100);
        case INCREASE_DAMAGE_ATTACK_SPEED:
            Add(dedar.Damage, value);
            return Add(dedar.AttackSpeed, increaseAttackSpeed);
        // A value of 20 adds 0.2 to StunRatio, while stunDuration is added as it stands.
        case INCREASE_STUN:
            Add(dedar.StunRatio, value / 100);
            return Add(dedar.StunTime, stunDuration);
    }
}

void LandMineUpgradeData::ParseData(const Row& row) {
    PowerUpUpgradeData::ParseData(row);
    row.ReadGiven("instant_kill", instantKillHp);
}
void LandMineUpgradeData::ApplyUpgrade(PowerUpItemData& item) const {
    auto& mine = static_cast<LandMineItemData&>(item);
    switch (type) {
        case INCREASE_DAMAGE:
            return Add(mine.Damage, value);
        case DECREASE_COOLDOWN:
            return Add(mine.Cooldown, -value);
        case INCREASE_AOE:
            return Add(mine.Region, mine.Region * value / 100);
        case INCREASE_STUN_DURATION:
            return Add(mine.StunTime, value);
        // Both table numbers are percents and both stats fractions: 30 and 10 add 0.3 and 0.1.
        case EXTRA_DAMAGE_INSTANT_KILL:
            Add(mine.BonusDamageHp, value / 100);
            return Add(mine.HPPercentInstantDead, instantKillHp / 100);
    }
}
