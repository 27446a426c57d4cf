#pragma once
#include "battle/units/base_skill.h"

// Data of the golem towers' skills. The towers implement them.

// A shock wave that damages all enemies around and reduces their damage for a while.
class GroundSmashSkill : public BaseSkill {
public:
    PerLevel<float> damage{}, weakenFraction{}, weakenTime{};
    SkillDetailsData GetDetails(int level) const override { return {damage[level]}; }

protected:
    void ReadLevel(const Row& row, int level) override;
};

// Each normal attack slows.
class SlowPassiveSkill : public BaseSkill {
public:
    PerLevel<float> slowTime{}, slowPercent{};
    SkillDetailsData GetDetails(int level) const override { return {0, slowPercent[level]}; }

protected:
    void ReadLevel(const Row& row, int level) override;
};

// Some rocks poison.
class PoisonRockSkill : public BaseSkill {
public:
    PerLevel<float> poisonTime{}, damagePerSec{};
    SkillDetailsData GetDetails(int level) const override { return {cooldown[level]}; }

protected:
    void ReadLevel(const Row& row, int level) override;
};

// Throws seeds that wait for enemies, explode and slow.
class SeedThrowSkill : public BaseSkill {
public:
    PerLevel<float> damage{}, radius{}, slowPercent{}, slowDuration{};
    SkillDetailsData GetDetails(int level) const override {
        return {damage[level], slowPercent[level], slowDuration[level]};
    }

protected:
    void ReadLevel(const Row& row, int level) override;
};
