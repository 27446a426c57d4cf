#pragma once
#include "base/types/combat.h"
#include "battle/units/base_skill.h"

class BaseUnit;
class DragoonSoldier;

// Every so many attacks one takes a part of the target's full health.
class CritSkillData : public BaseSkill {
public:
    PerLevel<float> attacksPerCrit{}, healthFraction{};  // which attack; a fraction
    PerLevel<DamageType> damageTypes{};
    SkillDetailsData GetDetails(int level) const override {
        return {0, std::trunc(healthFraction[level] * 100 + 0.001f), 0, 0, 0, attacksPerCrit[level]};
    }
    SkillUnlockDetailsData GetUnlockDetails() const override {
        return {"", BaseSkill::GetUnlockDetails(healthFraction, true), "", "",
                "", BaseSkill::GetUnlockDetails(attacksPerCrit, false)};
    }

protected:
    void ReadLevel(const Row& row, int level) override;
};

// Counts the attacks of its dragoon and deals the great one. If that kills, the next is great again.
class CritSkill : public Component {
public:
    std::string castSkillSound;
    FIELDS(Component, castSkillSound)
    OPERATIONS(Component, DealCritDamage)

    void OnAttack() { ++m_attackCount; }
    void ResetSkill() { m_attackCount = 0; }
    bool IsReady() const;
    void PlaySkill();  // at whom he fights, or else shoots
    void DealCritDamage();

protected:
    void OnCreate() override;

private:
    int AttacksBeforeCrit() const;
    Ref<DragoonSoldier> m_soldier;
    PooledRef<BaseUnit> m_target;
    int m_attackCount = 0;  // since the last great one
};
