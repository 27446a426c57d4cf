#pragma once
#include "battle/units/base_skill.h"
#include "design/units/minion_data.h"

// What the ancient of fire learns. How it is cast stands in the skills on the tower.

// Small golems that hold the road.
class AncientOfFireSkill0Data : public BaseSkill {
public:
    std::string minionPfb, summonSound;
    FIELDS(BaseSkill, minionPfb, summonSound)
    PerLevel<MinionData> minionDatas;
    PerLevel<int> maxMinion{};  // at the same time
    SkillDetailsData GetDetails(int level) const override {
        return {float(maxMinion[level]), minionDatas[level].explosionDamage, minionDatas[level].igniteTime};
    }
    SkillUnlockDetailsData GetUnlockDetails() const override;

protected:
    void ReadLevel(const Row& row, int level) override;
};

// Meteors that leave lava.
class AncientOfFireSkill1Data : public BaseSkill {
public:
    std::string castClip;
    float angle = -60, distance = 7;  // the way that they fall, in degrees, on the right half of the map
    FIELDS(BaseSkill, castClip, angle, distance)
    PerLevel<float> explosiveDamage{}, region{};
    PerLevel<float> lavaLifeTime{}, slowPercent{}, ignitePercent{}, igniteTime{};  // fractions, ignitePercent of health
    PerLevel<float> delayStartSpawn{}, delay{};  // seconds before the first, and between two
    PerLevel<int> maxLava{};                     // meteors
    PerLevel<DamageType> damageType{};
    SkillDetailsData GetDetails(int level) const override {
        return {explosiveDamage[level], slowPercent[level] * 100, lavaLifeTime[level]};
    }
    SkillUnlockDetailsData GetUnlockDetails() const override {
        return {BaseSkill::GetUnlockDetails(explosiveDamage, false), BaseSkill::GetUnlockDetails(slowPercent, true),
                BaseSkill::GetUnlockDetails(lavaLifeTime, false)};
    }

protected:
    void ReadLevel(const Row& row, int level) override;
};
