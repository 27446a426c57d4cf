#pragma once
#include "base/types/combat.h"
#include "battle/units/base_skill.h"

class BaseUnit;
class DragoonSoldier;

// Data of CritSkill: every few attacks, one also deals a part of the target's maximum health, except to bosses.
class CritSkillData : public BaseSkill {
public:
    // `attacksPerCrit` is 3 if every third attack is critical. `healthFraction` is of the target's maximum health.
    PerLevel<float> attacksPerCrit{}, healthFraction{};
    PerLevel<DamageType> damageTypes{};
    SkillDetailsData GetDetails(int level) const override {
        return {0, std::trunc(healthFraction[level] * 100 + 0.001f), 0, 0, 0, attacksPerCrit[level]};
    }
    SkillUnlockDetailsData GetUnlockDetails() const override {
        return {"", BaseSkill::FormatLevels(healthFraction, true), "", "",
                "", BaseSkill::FormatLevels(attacksPerCrit, false)};
    }

protected:
    void ReadLevel(const Row& row, int level) override;
};

// Counts a dragoon's attacks and plays the critical one. If it kills, or the victim has died before, the next attack is
// critical again.
class CritSkill : public Component {
public:
    std::string castSkillSound;
    FIELDS(Component, castSkillSound)
    OPERATIONS(Component, DealCritDamage)

    void OnAttack() { ++m_attackCount; }
    void ResetSkill() { m_attackCount = 0; }
    bool IsReady() const;
    void PlaySkill();  // against the melee target, or else the ranged target
    void DealCritDamage();

protected:
    void OnCreate() override;

private:
    int AttacksBeforeCrit() const;
    Ref<DragoonSoldier> m_soldier;
    PooledRef<BaseUnit> m_target;
    int m_attackCount = 0;  // since the last critical one
};
