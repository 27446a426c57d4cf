/*
 * Loads upgrade rows for the power items and adds their numbers to an item's stats. ParseData has
 * to run first, because it fills the type and the numbers that ApplyUpgrade and GetDescription
 * rely on. ApplyUpgrade casts the item to its concrete class, picks the stats by type and hands
 * each change to the shared Add, which does the range check and the logging. The same type number
 * means different things in different classes, so a row makes sense only together with the class
 * that parsed it.
 */
#include "power_item_upgrade_data.h"

#include "base/log.h"
#include "design/table.h"
#include "design/texts/fill_text.h"

// TextValues is virtual, so a derived class with a second number supplies it here without
// overriding this method.
std::string PowerItemUpgradeData::GetDescription(const std::string& plainText) const {
    return FillText(plainText, TextValues());
}

void PowerItemUpgradeData::ParseData(const Row& row) {
    // Uses ReadRequired because 0 is a valid type, the first enumerator of each derived class, so
    // a missing column could not be told apart from it later.
    type = row.ReadRequired<int>("type");
    row.Read("value", value);
}

// `number` must be a reference to a stat inside `item`; that is how a const item still gets
// changed. A result of exactly 0 is accepted. For example, a cooldown of 30 with change -40 would
// give -10, so it stays 30 and the log shows -10.
void PowerItemUpgradeData::Add(const PowerItemData& item, const char* name, float& number, float change) const {
    if (number + change >= 0) number += change;
    else
        Log::Error((&number == &item.cooldown ? "PowerUpItemData" : m_kind) + (" id=" + std::to_string(item.id)) +
                   ", type=" + std::to_string(item.Type()) + ", " + name + "=" + Engine::WriteText(number + change));
}

void MeteorUpgradeData::ParseData(const Row& row) {
    PowerItemUpgradeData::ParseData(row);
    row.Read("burn_percent", burnPercent);
}
// The cast is unchecked, so the caller must pass a MeteorItemData. A type outside the enum matches
// no case and leaves the item as it was.
void MeteorUpgradeData::ApplyUpgrade(PowerItemData& item) const {
    auto& meteor = static_cast<MeteorItemData&>(item);
    switch (type) {
        case IGNORE_MAGIC_RESISTANCE:
            // The row holds a percentage and the stat a fraction: 20 adds 0.2.
            return Add(item, "IgnoreResistance", meteor.ignoreResistance, value / 100);
        case DECREASE_COOLDOWN:
            // The row gives the reduction as a positive number, hence the minus sign.
            return Add(item, "Cooldown", meteor.cooldown, -value);
        case INCREASE_AOE:
            // The percentage is taken of the current radius, so repeated upgrades compound: radius
            // 2 with value 25 becomes 2.5, and a second such upgrade makes it 3.125.
            return Add(item, "Radius", meteor.radius, meteor.radius * value / 100);
        case INCREASE_DAMAGE:
            return Add(item, "Damage", meteor.damage, value);
        case CREATE_BURN_EFFECT:
            // Here value is added to the burn time as it stands, while the damage share comes from
            // burnPercent. The two Adds are independent: if one is refused, the other still takes
            // effect.
            Add(item, "DamagePercentTime", meteor.burnTime, value);
            return Add(item, "DamagePercent", meteor.burnDamage, burnPercent / 100);
    }
}

// Needs a FrozenItemData. Apart from the radius, which grows by a percentage of itself, the
// changes are plain amounts in the stat's own unit.
void FrozenUpgradeData::ApplyUpgrade(PowerItemData& item) const {
    auto& frozen = static_cast<FrozenItemData&>(item);
    switch (type) {
        case INCREASE_DURATION:
            return Add(item, "SlowTime", frozen.freezeTime, value);
        case DECREASE_COOLDOWN:
            return Add(item, "Cooldown", frozen.cooldown, -value);
        case INCREASE_AOE:
            return Add(item, "AreaOfEffect", frozen.radius, frozen.radius * value / 100);
        case CREATE_TRUE_DAMAGE_EFFECT:
            return Add(item, "DamagePerSec", frozen.damagePerSec, value);
        case DECREASE_ARMOR_RESISTANCE:
            // One value serves both stats, and it is not divided by 100.
            Add(item, "ReduceArmor", frozen.reduceArmor, value);
            return Add(item, "ReduceResistance", frozen.reduceResistance, value);
    }
}

// Needs a HealingWardItemData; again just the radius change is relative.
void HealingUpgradeData::ApplyUpgrade(PowerItemData& item) const {
    auto& ward = static_cast<HealingWardItemData&>(item);
    switch (type) {
        case INCREASE_DURATION:
            return Add(item, "Duration", ward.duration, value);
        case DECREASE_COOLDOWN:
            return Add(item, "Cooldown", ward.cooldown, -value);
        case INCREASE_AOE:
            return Add(item, "AreaOfEffect", ward.radius, ward.radius * value / 100);
        case INCREASE_HP_REGEN:
            return Add(item, "HealPerSecond", ward.healPerSecond, value);
        case CREATE_IMMORTAL_EFFECT:
            return Add(item, "ImmortalTime", ward.immortalTime, value);
    }
}

void CobbleUpgradeData::ParseData(const Row& row) {
    PowerItemUpgradeData::ParseData(row);
    row.Read("increase_armor_resistance", increaseArmorResistance);
    row.Read("increase_attack_speed", increaseAttackSpeed);
    row.Read("stun_duration", stunDuration);
}
// Needs a CobbleItemData. The type also decides which of the extra columns is used next to value.
void CobbleUpgradeData::ApplyUpgrade(PowerItemData& item) const {
    auto& cobble = static_cast<CobbleItemData&>(item);
    switch (type) {
        case INCREASE_HP_ARMOR_RESISTANCE:
            Add(item, "Hp", cobble.hp, value);
            // Armor and resistance share one column, while value goes to the health.
            Add(item, "Armor", cobble.armor, increaseArmorResistance);
            return Add(item, "Resistance", cobble.resistance, increaseArmorResistance);
        case DECREASE_COOLDOWN_BY_ATTACK:
            return Add(item, "ReduceCooldown", cobble.reduceCooldown, value);
        case INCREASE_LIFE_STEAL:
            return Add(item, "LifeSteal", cobble.lifeSteal, value / 100);
        case INCREASE_DAMAGE_ATTACK_SPEED:
            Add(item, "Damage", cobble.damage, value);
            return Add(item, "AttackSpeed", cobble.attackSpeed, increaseAttackSpeed);
        case INCREASE_STUN:
            // The chance is converted from a percentage, but stunDuration is added unchanged.
            Add(item, "StunRatio", cobble.stunRatio, value / 100);
            return Add(item, "StunTime", cobble.stunTime, stunDuration);
    }
}

void LandMineUpgradeData::ParseData(const Row& row) {
    PowerItemUpgradeData::ParseData(row);
    row.Read("instant_kill", instantKillPercent);
}
// Needs a LandMineItemData.
void LandMineUpgradeData::ApplyUpgrade(PowerItemData& item) const {
    auto& mine = static_cast<LandMineItemData&>(item);
    switch (type) {
        case INCREASE_DAMAGE:
            return Add(item, "Damage", mine.damage, value);
        case DECREASE_COOLDOWN:
            return Add(item, "Cooldown", mine.cooldown, -value);
        case INCREASE_AOE:
            return Add(item, "Region", mine.radius, mine.radius * value / 100);
        case INCREASE_STUN_DURATION:
            return Add(item, "StunTime", mine.stunTime, value);
        case EXTRA_DAMAGE_INSTANT_KILL:
            // Both numbers of this upgrade are percentages: value 5 and instantKillPercent 10 add
            // 0.05 and 0.1.
            Add(item, "BonusDamageHp", mine.bonusDamageHp, value / 100);
            return Add(item, "HPPercentInstantDead", mine.instantKillFraction, instantKillPercent / 100);
    }
}
