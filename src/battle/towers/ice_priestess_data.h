#pragma once
#include "base/types/combat.h"
#include "battle/units/base_skill.h"

// What the ice priestess learns. How it works stands in the skills on her tower.

// An aura that weakens enemies and helps friends, and bolts that slow.
class IcePriestessSkill0Data : public BaseSkill {
public:
    static constexpr float kPulseInterval = 0.9f;  // seconds from one verse of the hymn to the next
    std::string castSound;
    FIELDS(BaseSkill, castSound)
    PerLevel<float> slowTime{}, slowPercent{};     // of her bolts: seconds, a fraction
    PerLevel<float> increaseAttackSpeedPercent{};  // a fraction
    PerLevel<float> healthRegen{}, decreaseArmor{};
    SkillDetailsData GetDetails(int level) const override {
        return {increaseAttackSpeedPercent[level] * 100,
                healthRegen[level],
                decreaseArmor[level],
                slowPercent[level] * 100,
                slowTime[level],
                kPulseInterval};
    }
    SkillUnlockDetailsData GetUnlockDetails() const override;

protected:
    void ReadLevel(const Row& row, int level) override;
};

// A charge that grows with each enemy who comes near, then bursts and freezes.
class IcePriestessSkill1Data : public BaseSkill {
public:
    std::string explosionSound;
    FIELDS(BaseSkill, explosionSound)
    PerLevel<float> chargePerEnemy{};   // for each enemy
    PerLevel<float> explosionDamage{};  // also the charge at which it bursts
    PerLevel<float> freezeTime{};
    PerLevel<DamageType> damageType{};
    SkillDetailsData GetDetails(int level) const override { return {explosionDamage[level], freezeTime[level]}; }
    SkillUnlockDetailsData GetUnlockDetails() const override;

protected:
    void ReadLevel(const Row& row, int level) override;
};
