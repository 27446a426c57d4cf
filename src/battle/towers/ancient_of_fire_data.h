#pragma once
#include "base/sound/sound_choice.h"
#include "battle/units/base_skill.h"
#include "design/units/minion_data.h"

// Data of the Ancient of Fire's skills. AncientOfFireSkill0 and AncientOfFireSkill1 cast them.

// Summons small golems that block enemies on the road.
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

// Drops meteors that leave lava.
class AncientOfFireSkill1Data : public BaseSkill {
public:
    SoundChoice castSound, fallSound;
    // Direction of the fall in degrees, and its length. Mirrored on the left half of the map.
    float fallAngle = -60, fallDistance = 7;
    FIELDS(BaseSkill, castSound, fallSound, fallAngle, fallDistance)
    PerLevel<float> explosionDamage{}, radius{};
    // `igniteFraction` is the part of the victim's maximum health that burns each second.
    PerLevel<float> lavaLifeTime{}, slowFraction{}, igniteFraction{}, igniteTime{};
    PerLevel<float> firstMeteorDelay{}, meteorInterval{};  // seconds
    PerLevel<int> meteorCount{};
    PerLevel<DamageType> damageType{};
    SkillDetailsData GetDetails(int level) const override {
        return {explosionDamage[level], slowFraction[level] * 100, lavaLifeTime[level]};
    }
    SkillUnlockDetailsData GetUnlockDetails() const override {
        return {BaseSkill::FormatLevels(explosionDamage, false), BaseSkill::FormatLevels(slowFraction, true),
                BaseSkill::FormatLevels(lavaLifeTime, false)};
    }

protected:
    void ReadLevel(const Row& row, int level) override;
};
