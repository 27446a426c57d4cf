#pragma once
#include "battle/units/base_skill.h"

// The data of archer skills. The archers and their towers implement the skills.

// Some shots deal a percentage of the target's resistance as damage, if that is more than the usual damage.
class DamageIgnoreArmor : public BaseSkill {
public:
    PerLevel<float> chance{}, resistancePercent{};  // both in percent
    SkillDetailsData GetDetails(int level) const override { return {0, chance[level], 0, 0, resistancePercent[level]}; }

protected:
    void ReadLevel(const Row& row, int level) override;
};

// A burst of quick arrows.
class ComboShotSkill : public BaseSkill {
public:
    PerLevel<float> duration{}, damagePerShot{};
    SkillDetailsData GetDetails(int level) const override { return {damagePerShot[level], 0, 0, duration[level]}; }

protected:
    void ReadLevel(const Row& row, int level) override;
};

// Some arrows put the target to sleep.
class SleepArrowSkill : public BaseSkill {
public:
    PerLevel<float> duration{}, sleepChance{};  // seconds; percent
    SkillDetailsData GetDetails(int level) const override { return {0, sleepChance[level]}; }

protected:
    void ReadLevel(const Row& row, int level) override;
};

// An aura that raises the range and critical chance of the towers around.
class TrueshotAuraSkill : public BaseSkill {
public:
    PerLevel<float> rangePercentBonus{};
    PerLevel<int> critChanceBonus{};  // in percent
    SkillDetailsData GetDetails(int level) const override {
        return {rangePercentBonus[level], float(critChanceBonus[level])};
    }

protected:
    void ReadLevel(const Row& row, int level) override;
};

// Some shots explode. Each other archer tower on the map raises the chance.
class HunterExplodeArrowSkill : public BaseSkill {
public:
    // The chances are 0 to 1. `damageFraction` is extra damage: a fraction of the damage that the target can deal.
    PerLevel<float> radius{}, explosionChance{}, chancePerTower{}, damageFraction{};
    bool RollExplosion(int level, int otherTowerCount) const;
    SkillDetailsData GetDetails(int level) const override {
        return {explosionChance[level] * 100, damageFraction[level] * 100, chancePerTower[level] * 100};
    }
    SkillUnlockDetailsData GetUnlockDetails() const override {
        return {BaseSkill::FormatLevels(explosionChance, true), BaseSkill::FormatLevels(damageFraction, true),
                BaseSkill::FormatLevels(chancePerTower, true)};
    }

protected:
    void ReadLevel(const Row& row, int level) override;
};

// Both archers shoot at the same time, the second one with less damage.
class HunterDoubleArrowSkill : public BaseSkill {
public:
    PerLevel<float> damageFraction{};  // for the second archer
    float DamageOfArcher(int level, int archerIndex, float damage) const {
        return level >= 0 && archerIndex != 0 ? damageFraction[level] * damage : damage;
    }
    SkillDetailsData GetDetails(int level) const override { return {damageFraction[level] * 100}; }
    SkillUnlockDetailsData GetUnlockDetails() const override { return {BaseSkill::FormatLevels(damageFraction, true)}; }

protected:
    void ReadLevel(const Row& row, int level) override;
};

// Shoots an explosive arrow whenever it is ready.
class ExplodeArrowSkill : public BaseSkill {
public:
    PerLevel<float> radius{}, damage{};
    SkillDetailsData GetDetails(int level) const override { return {damage[level]}; }

protected:
    void ReadLevel(const Row& row, int level) override;
};

// Some arrows kill at once. No tower has this skill yet.
class DeadArrowSkill : public BaseSkill {
public:
    PerLevel<float> chance{};  // in percent
    SkillDetailsData GetDetails(int level) const override { return {0, chance[level]}; }

protected:
    void ReadLevel(const Row& row, int level) override;
};
