#pragma once
#include "battle/units/base_skill.h"
#include "ids/effect_id.h"

// Base class of the skills that soldiers cast on themselves, with a sound and an effect.
class CastSoldierSkill : public BaseSkill {
public:
    std::string sound;
    EffectId::Value effect{};
    FIELDS(BaseSkill, sound, effect)
};

// Raises damage and attack speed, and reduces armor and resistance.
class BerserkSkill : public CastSoldierSkill {
public:
    PerLevel<float> damageIncrease{}, attackSpeedIncrease{}, armorReduction{};  // fractions
    PerLevel<float> duration{};
    SkillDetailsData GetDetails(int level) const override { return {0, damageIncrease[level] * 100}; }
    void PlaySkill(int level, BaseUnit& caster) override;

protected:
    void ReadLevel(const Row& row, int level) override;
};

// Raises armor and resistance for a while.
class DefenseUpSkill : public CastSoldierSkill {
public:
    PerLevel<float> duration{}, armorAdded{};
    SkillDetailsData GetDetails(int level) const override { return {armorAdded[level]}; }
    void PlaySkill(int level, BaseUnit& caster) override;

protected:
    void ReadLevel(const Row& row, int level) override;
};

class SelfHealingSkill : public CastSoldierSkill {
public:
    PerLevel<float> healAmount{};
    SkillDetailsData GetDetails(int level) const override { return {healAmount[level]}; }
    void PlaySkill(int level, BaseUnit& caster) override;

protected:
    void ReadLevel(const Row& row, int level) override;
};

// Each attack deals extra magic damage: a percentage of the target's armor.
class MagicBonusDamageSkill : public BaseSkill {
public:
    PerLevel<float> armorPercent{};
    SkillDetailsData GetDetails(int level) const override { return {0, armorPercent[level]}; }

protected:
    void ReadLevel(const Row& row, int level) override;
};

// Some attacks make the target bleed.
class BleedSkill : public BaseSkill {
public:
    PerLevel<float> duration{}, damage{};  // seconds; damage of each tick of BleedEffect
    SkillDetailsData GetDetails(int level) const override { return {0, 0, 0, duration[level]}; }

protected:
    void ReadLevel(const Row& row, int level) override;
};
