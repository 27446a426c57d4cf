#pragma once
#include "battle/units/base_skill.h"

// What the mages learn. They cast accordingly; here are only the numbers.

// A big ball of fire: hurts, slows and burns all around.
class BigFireBallSkill : public BaseSkill {
public:
    PerLevel<float> damageRadius{}, initDamage{}, slowAmount{}, burnDamage{}, duration{};  // slow and burn in percent
    SkillDetailsData GetDetails(int level) const override { return {initDamage[level]}; }

protected:
    void ReadLevel(const Row& row, int level) override;
};

// Silences a caster or a boss and weakens him.
class SilentSkill : public BaseSkill {
public:
    PerLevel<float> duration{}, armorReducedPercent{}, resistanceReducedPercent{};
    SkillDetailsData GetDetails(int level) const override { return {0, armorReducedPercent[level]}; }

protected:
    void ReadLevel(const Row& row, int level) override;
};

// A gate that leads back to the start.
class SpaceHoleSkill : public BaseSkill {
public:
    PerLevel<float> duration{};

protected:
    void ReadLevel(const Row& row, int level) override;
};

// A dragon of one's own, stronger with each level.
class SummonDragonSkill : public BaseSkill {
public:
    PerLevel<float> hp{}, damage{}, armor{}, resistance{}, moveSpeed{}, attackInterval{};
    PerLevel<float> burnDamage{}, skillDuration{}, skillCooldown{};  // its breath: damage a second, seconds

protected:
    void ReadLevel(const Row& row, int level) override;
};
