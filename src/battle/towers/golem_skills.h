#pragma once
#include "battle/units/base_skill.h"

// What the golems learn. They throw accordingly; here are only the numbers.

// A shock wave all around, and those it hits strike weaker for a while.
class GroundSmashSkill : public BaseSkill {
public:
    PerLevel<float> damage{}, weakenAmount{}, weakenTime{};  // a fraction; seconds
    SkillDetailsData GetDetails(int level) const override { return {damage[level]}; }

protected:
    void ReadLevel(const Row& row, int level) override;
};

// Every blow slows.
class SlowPassiveSkill : public BaseSkill {
public:
    PerLevel<float> slowTime{}, slowAmount{};  // seconds; percent
    SkillDetailsData GetDetails(int level) const override { return {0, slowAmount[level]}; }

protected:
    void ReadLevel(const Row& row, int level) override;
};

// The next rock poisons.
class PoisonRockSkill : public BaseSkill {
public:
    PerLevel<float> poisonTime{}, damage{};  // a second
    SkillDetailsData GetDetails(int level) const override { return {cooldown[level]}; }

protected:
    void ReadLevel(const Row& row, int level) override;
};

// Seeds that walk, burst and slow.
class SeedThrowSkill : public BaseSkill {
public:
    PerLevel<float> damage{}, radius{}, slowPercent{}, slowDuration{};
    SkillDetailsData GetDetails(int level) const override {
        return {damage[level], slowPercent[level], slowDuration[level]};
    }

protected:
    void ReadLevel(const Row& row, int level) override;
};
