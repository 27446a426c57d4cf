#pragma once
#include "battle/units/base_skill.h"
#include "design/units/minion_data.h"

// What the ancient of fire learns. How it is cast stands in the skills on the tower.

// Small golems that hold the road.
class AncientOfFireSkill0Data : public BaseSkill {
public:
    std::string minionTemplate, summonSound;
    FIELDS(BaseSkill, minionTemplate, summonSound)
    PerLevel<MinionData> minionData;
    PerLevel<int> maxMinions{};  // at the same time
    SkillDetailsData GetDetails(int level) const override {
        return {float(maxMinions[level]), minionData[level].explosionDamage, minionData[level].igniteTime};
    }
    SkillUnlockDetailsData GetUnlockDetails() const override;

protected:
    void ReadLevel(const Row& row, int level) override;
};

// Meteors that leave lava.
class AncientOfFireSkill1Data : public BaseSkill {
public:
    std::string castSound;
    float fallAngle = -60, fallDistance = 7;  // the way that they fall, in degrees, on the right half of the map
    FIELDS(BaseSkill, castSound, fallAngle, fallDistance)
    PerLevel<float> explosionDamage{}, radius{};
    PerLevel<float> lavaLifeTime{}, slowPercent{}, ignitePercent{}, igniteTime{};  // fractions, ignitePercent of health
    PerLevel<float> firstMeteorDelay{}, meteorInterval{};  // seconds before the first, and between two
    PerLevel<int> meteorCount{};                           // meteors
    PerLevel<DamageType> damageType{};
    SkillDetailsData GetDetails(int level) const override {
        return {explosionDamage[level], slowPercent[level] * 100, lavaLifeTime[level]};
    }
    SkillUnlockDetailsData GetUnlockDetails() const override {
        return {BaseSkill::GetUnlockDetails(explosionDamage, false), BaseSkill::GetUnlockDetails(slowPercent, true),
                BaseSkill::GetUnlockDetails(lavaLifeTime, false)};
    }

protected:
    void ReadLevel(const Row& row, int level) override;
};
