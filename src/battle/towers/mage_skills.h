#pragma once
#include "battle/units/base_skill.h"

// Data of the mages' skills. The mages and their towers implement them.

// A big ball of fire that damages, slows and burns all enemies around.
class BigFireBallSkill : public BaseSkill {
public:
    PerLevel<float> damage{}, radius{}, slowPercent{}, duration{};
    PerLevel<float> burnPercent{};  // of the victim's full health, each second
    SkillDetailsData GetDetails(int level) const override { return {damage[level]}; }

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
    PerLevel<float> health{}, damage{}, armor{}, resistance{}, moveSpeed{}, attackInterval{};
    PerLevel<float> fireDamagePerSec{}, fireDuration{}, fireCooldown{};

protected:
    void ReadLevel(const Row& row, int level) override;
};
