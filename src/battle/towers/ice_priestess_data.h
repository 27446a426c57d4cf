#pragma once
#include "base/types/combat.h"
#include "battle/units/base_skill.h"
#include "ids/effect_id.h"

// Data of the Ice Priestess's skills. IcePriestessSkill0 and IcePriestessSkill1 implement them.

// An aura that weakens enemies and strengthens allies. The priestess's normal attacks also slow.
class IcePriestessSkill0Data : public BaseSkill {
public:
    static constexpr float kPulseInterval = 0.9f;  // seconds between two pulses of the aura
    std::string castSound;
    FIELDS(BaseSkill, castSound)
    PerLevel<float> slowTime{}, slowFraction{};  // of the normal attacks
    PerLevel<float> attackSpeedIncrease{};       // a fraction
    PerLevel<float> healthRegen{}, armorReduction{};
    SkillDetailsData GetDetails(int level) const override {
        return {attackSpeedIncrease[level] * 100, healthRegen[level], armorReduction[level],
                slowFraction[level] * 100,        slowTime[level],    kPulseInterval};
    }
    SkillUnlockDetailsData GetUnlockDetails() const override;

protected:
    void ReadLevel(const Row& row, int level) override;
};

// A charge that grows with each enemy that enters the range. When full, it explodes and freezes the enemies.
class IcePriestessSkill1Data : public BaseSkill {
public:
    EffectId::Value explosionEffect{};
    std::string explosionSound;
    FIELDS(BaseSkill, explosionEffect, explosionSound)
    PerLevel<float> chargePerEnemy{};
    PerLevel<float> explosionDamage{};  // also the charge that triggers the explosion
    PerLevel<float> freezeTime{};
    PerLevel<DamageType> damageType{};
    SkillDetailsData GetDetails(int level) const override { return {explosionDamage[level], freezeTime[level]}; }
    SkillUnlockDetailsData GetUnlockDetails() const override;

protected:
    void ReadLevel(const Row& row, int level) override;
};
