#pragma once
#include "battle/units/base_skill.h"

// Data of the mages' skills. The mages and their towers implement them.

// A big ball of fire that damages, slows and burns all enemies around.
class BigFireBallSkill : public BaseSkill {
public:
    // `slowAmount` and `burnDamage` are percentages.
    PerLevel<float> damageRadius{}, initDamage{}, slowAmount{}, burnDamage{}, duration{};
    SkillDetailsData GetDetails(int level) const override { return {initDamage[level]}; }

protected:
    void ReadLevel(const Row& row, int level) override;
};

// Silences a caster or boss, and reduces its armor and resistance.
class SilentSkill : public BaseSkill {
public:
    PerLevel<float> duration{}, armorReducedPercent{}, resistanceReducedPercent{};
    SkillDetailsData GetDetails(int level) const override { return {0, armorReducedPercent[level]}; }

protected:
    void ReadLevel(const Row& row, int level) override;
};

// A hole in the road that sends enemies back to the start.
class SpaceHoleSkill : public BaseSkill {
public:
    PerLevel<float> duration{};

protected:
    void ReadLevel(const Row& row, int level) override;
};

// A dragon that fights for the player.
class SummonDragonSkill : public BaseSkill {
public:
    PerLevel<float> hp{}, damage{}, armor{}, resistance{}, moveSpeed{}, attackInterval{};
    // Of the dragon's fire: damage per second, and times in seconds.
    PerLevel<float> burnDamage{}, skillDuration{}, skillCooldown{};

protected:
    void ReadLevel(const Row& row, int level) override;
};
