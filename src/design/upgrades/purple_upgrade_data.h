/*
 * Holds the numbers of the violet star upgrades and unlocks them by the player's upgrade level.
 * One object per table row keeps the values of all levels together; it does not know the player's
 * level, so callers pass it to the getters. Levels are cumulative: reaching a higher one keeps the
 * earlier bonuses. The level limits in the getters and the group order in TextValues describe the
 * same ladder and have to be changed together.
 */
#pragma once
#include "design/rows.h"

// The upgrades that players buy with violet stars, for one tower type or for all heroes. Each value belongs to an
// upgrade level. Getters return 0 if the player's level is lower. Percentages of the table are stored as fractions.
class PurpleUpgradeData : public IParseData {
public:
    // Returns the text of upgrade level `index` + 1 with its numbers.
    std::string GetDescription(int index, const std::string& plainText) const;

protected:
    // The outer index is the level minus 1, and the inner list holds the numbers for that level's
    // text in the order they are inserted. Percentages must be scaled back by 100 here.
    virtual std::vector<std::vector<float>> TextValues() const = 0;
};

// Base of the four tower classes, which show the refund as their level 3 upgrade. The field has no
// getter, so whoever reads it must check the level.
class UpgradeTowerPurpleData : public PurpleUpgradeData {
public:
    float refundGoldFraction = 0;  // of the usual loss when selling a tower
};

// Levels 1, 2 and 4 have getters. At level 3, for example, the damage and critical damage bonuses
// are active, but GetAttackSpeedFraction still returns 0.
class UpgradeArcherPurpleData : public UpgradeTowerPurpleData {
public:
    float damageFraction = 0, critDamageBonus = 0, attackSpeedFraction = 0;
    // These and the two fields below form the level 5 upgrade. They are public without a level
    // check, so the reader has to make sure that level 5 is reached.
    float bonusDamageChance = 0, bonusDamageByResistanceFraction = 0, bonusDamageByArmorFraction = 0;
    float bonusAttackSpeedFraction = 0, bonusAttackSpeedTime = 0;
    void ParseData(const Row& row) override;
    float GetDamageFraction(int level) const { return level < 1 ? 0 : damageFraction; }
    float GetCritDamageBonus(int level) const { return level < 2 ? 0 : critDamageBonus; }
    float GetAttackSpeedFraction(int level) const { return level < 4 ? 0 : attackSpeedFraction; }

protected:
    std::vector<std::vector<float>> TextValues() const override;
};

// Attack speed comes at level 1 and damage at level 4, the reverse of the archer's order, so
// limits cannot be copied between the classes.
class UpgradeBarrackPurpleData : public UpgradeTowerPurpleData {
public:
    float attackSpeedFraction = 0, healthFraction = 0, damageFraction = 0;
    // The level 5 upgrade, with no getter to check the level.
    float stunChance = 0, stunTime = 0, bonusDamageFromStunFraction = 0;
    void ParseData(const Row& row) override;
    float GetAttackSpeedFraction(int level) const { return level < 1 ? 0 : attackSpeedFraction; }
    float GetHealthFraction(int level) const { return level < 2 ? 0 : healthFraction; }
    float GetDamageFraction(int level) const { return level < 4 ? 0 : damageFraction; }

protected:
    std::vector<std::vector<float>> TextValues() const override;
};

class UpgradeGolemPurpleData : public UpgradeTowerPurpleData {
public:
    float damageFraction = 0, critChanceBonus = 0, ignoredArmorFraction = 0;
    // All three belong to level 5 and are read directly, so the level must be checked by the
    // caller.
    float attackSpeedFraction = 0, attackSpeedStack = 0, attackSpeedTime = 0;
    void ParseData(const Row& row) override;
    float GetDamageFraction(int level) const { return level < 1 ? 0 : damageFraction; }
    float GetCritChanceBonus(int level) const { return level < 2 ? 0 : critChanceBonus; }
    float GetIgnoredArmorFraction(int level) const { return level < 4 ? 0 : ignoredArmorFraction; }

protected:
    std::vector<std::vector<float>> TextValues() const override;
};

// The explosion fields are the level 5 upgrade and have no getters; the getters cover levels 1, 2
// and 4.
class UpgradeMagePurpleData : public UpgradeTowerPurpleData {
public:
    float attackSpeedFraction = 0, attackRangeFraction = 0, damageFraction = 0;
    // After attackStack hits on the same enemy, an explosion hurts and slows the enemies around it.
    float attackStack = 0, attackDamageAoe = 0, slowFraction = 0, slowTime = 0, damageRadius = 0;
    void ParseData(const Row& row) override;
    float GetAttackSpeedFraction(int level) const { return level < 1 ? 0 : attackSpeedFraction; }
    float GetAttackRangeFraction(int level) const { return level < 2 ? 0 : attackRangeFraction; }
    float GetDamageFraction(int level) const { return level < 4 ? 0 : damageFraction; }

protected:
    std::vector<std::vector<float>> TextValues() const override;
};

// Derives straight from PurpleUpgradeData, since heroes have no refund. Its level 3 is the debuff
// time instead, and here every value has a getter, including those of level 5.
class UpgradeHeroPurpleData : public PurpleUpgradeData {
public:
    float moveSpeedFraction = 0, critChanceBonus = 0, critDamageBonus = 0;
    float debuffTimeReduction = 0;
    float ignoredArmorFraction = 0, ignoredResistanceFraction = 0;
    float damageReductionFraction = 0, reviveProtectionTime = 0;
    void ParseData(const Row& row) override;
    float GetMoveSpeedFraction(int level) const { return level < 1 ? 0 : moveSpeedFraction; }
    // One level unlocks two values, so this limit and the one in GetCritDamageBonus must stay
    // equal. The same holds for the pairs at levels 4 and 5.
    float GetCritChanceBonus(int level) const { return level < 2 ? 0 : critChanceBonus; }
    float GetCritDamageBonus(int level) const { return level < 2 ? 0 : critDamageBonus; }
    float GetDebuffTimeReduction(int level) const { return level < 3 ? 0 : debuffTimeReduction; }
    float GetIgnoredArmorFraction(int level) const { return level < 4 ? 0 : ignoredArmorFraction; }
    float GetIgnoredResistanceFraction(int level) const { return level < 4 ? 0 : ignoredResistanceFraction; }
    float GetDamageReductionFraction(int level) const { return level < 5 ? 0 : damageReductionFraction; }
    float GetReviveProtectionTime(int level) const { return level < 5 ? 0 : reviveProtectionTime; }

protected:
    std::vector<std::vector<float>> TextValues() const override;
};
