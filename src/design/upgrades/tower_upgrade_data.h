/*
 * Keeps the silver star upgrade numbers for towers and heroes and unlocks them by the player's
 * upgrade level. The object stores the values of all levels, while the level itself is passed in
 * by the caller, and a reached level keeps the bonuses below it. Percentages are divided by 100 in
 * the getters, but flat amounts are returned unchanged, so the unit depends on the getter. Code
 * that reads a field directly gets the table's number and must do both the level check and the
 * division itself.
 */
#pragma once
#include "design/goods/base_item_data.h"

// The upgrades that players buy with silver stars, for one tower type or for all heroes. Each value belongs to an
// upgrade level. Getters return 0 if the player's level is lower. Members keep the percentages of the table, getters
// return them as fractions.
class TowerUpgradeData : public BaseItemData {
public:
    // Returns the text of upgrade level `index` + 1 with its numbers.
    virtual std::string GetDescription(int index, const std::string& plainText) const;

protected:
    // The outer position is the level minus 1, the inner order is the order of insertion into the
    // text.
    virtual std::vector<std::vector<float>> TextValues() const = 0;  // for each level, as in the table
};

class UpgradeArcherTowerData : public TowerUpgradeData {
public:
    float damagePercent = 0, rangePercent = 0, armorIgnore = 0, costReducedPercent = 0;
    float poisonChance = 0, poisonDamage = 0, poisonTime = 0;  // level 5
    void ParseData(const Row& row) override;
    // With damagePercent 15 this gives 0 at level 0 and 0.15 from level 1 on.
    float GetDamageFraction(int level) const { return level < 1 ? 0 : damagePercent / 100; }
    float GetRangeFraction(int level) const { return level < 2 ? 0 : rangePercent / 100; }
    float GetArmorIgnore(int level) const { return level < 3 ? 0 : armorIgnore / 100; }
    float GetCostReductionFraction(int level) const { return level < 4 ? 0 : costReducedPercent / 100; }

protected:
    std::vector<std::vector<float>> TextValues() const override;
};

// Health and damage are percentages and get divided; trainFaster and armor are handed out as
// stored. lifeSteal is the level 5 value and has no getter.
class UpgradeBarrackTowerData : public TowerUpgradeData {
public:
    float hpPercent = 0, trainFaster = 0, armor = 0, damagePercent = 0, lifeSteal = 0;
    void ParseData(const Row& row) override;
    float GetHealthFraction(int level) const { return level < 1 ? 0 : hpPercent / 100; }
    float GetTrainFaster(int level) const { return level < 2 ? 0 : trainFaster; }
    // A single number that stands for both armor and resistance.
    float GetArmorResistanceBonus(int level) const { return level < 3 ? 0 : armor; }
    float GetDamageFraction(int level) const { return level < 4 ? 0 : damagePercent / 100; }

protected:
    std::vector<std::vector<float>> TextValues() const override;
};

class UpgradeMageTowerData : public TowerUpgradeData {
public:
    float atkSpdPercent = 0, rangePercent = 0, resistIgnore = 0, damagePercent = 0;
    float armorReduce = 0;  // level 5
    // Also part of level 5, shown in the text together with armorReduce.
    int stack = 0;
    void ParseData(const Row& row) override;
    float GetAttackSpeedFraction(int level) const { return level < 1 ? 0 : atkSpdPercent / 100; }
    float GetRangeFraction(int level) const { return level < 2 ? 0 : rangePercent / 100; }
    float GetResistanceIgnore(int level) const { return level < 3 ? 0 : resistIgnore / 100; }
    float GetDamageFraction(int level) const { return level < 4 ? 0 : damagePercent / 100; }

protected:
    std::vector<std::vector<float>> TextValues() const override;
};

// The cost reduction comes at level 3 here, but at level 4 for archers.
class UpgradeGolemTowerData : public TowerUpgradeData {
public:
    float damagePercent = 0, rangePercent = 0, costReducedPercent = 0;
    // Read without getters, so callers check the level: 4 for the two stun fields, 5 for the magic
    // damage.
    float stunChance = 0, stunDuration = 0, magicDamagePercent = 0;  // levels 4 and 5
    void ParseData(const Row& row) override;
    float GetDamageFraction(int level) const { return level < 1 ? 0 : damagePercent / 100; }
    float GetRangeFraction(int level) const { return level < 2 ? 0 : rangePercent / 100; }
    float GetCostReductionFraction(int level) const { return level < 3 ? 0 : costReducedPercent / 100; }

protected:
    std::vector<std::vector<float>> TextValues() const override;
};

// Two of the bonuses grow with the hero. The others depend only on the upgrade level.
class UpgradeHeroData : public TowerUpgradeData {
public:
    float hpPerLevel = 0, armor = 0, lifeSteal = 0, reviveFaster = 0, damagePerLevel = 0;
    void ParseData(const Row& row) override;
    // The two int parameters are easy to swap without a compiler error: heroLevel scales the
    // bonus, level unlocks it. With hpPerLevel 10, a level 7 hero gets 70 health once upgrade
    // level 1 is bought.
    float GetHealthBonus(int heroLevel, int level) const { return level < 1 ? 0 : hpPerLevel * float(heroLevel); }
    float GetArmorResistanceBonus(int level) const { return level < 2 ? 0 : armor; }
    // The one percentage among these getters; the rest return absolute amounts.
    float GetLifeStealBonus(int level) const { return level < 3 ? 0 : lifeSteal / 100; }
    float GetRespawnTimeReduction(int level) const { return level < 4 ? 0 : reviveFaster; }
    // Scales like GetHealthBonus, but unlocks at upgrade level 5.
    float GetDamageBonus(int heroLevel, int level) const { return level < 5 ? 0 : damagePerLevel * float(heroLevel); }

protected:
    std::vector<std::vector<float>> TextValues() const override;
};
