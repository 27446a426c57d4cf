#pragma once
#include "harm_effect.h"

// Damages its unit once a second, for the first time after half a second. Also used for burns. Can also slow the unit:
// the slowdown lasts for the requested time, even if the poison ends earlier.
class PoisonEffect : public HarmEffect {
public:
    PoisonEffect() { myType = EFFECT_TYPE::POISON; }
    void SetPoisonData(BaseUnit* unit, float damagePerSecond, float time, BaseUnit* attacker = nullptr,
                       float reduceMoveSpeed = 0, float reduceAttackSpeed = 0);  // the reductions are fractions

protected:
    float Severity() const override;  // the damage still to come
    void Apply() override;
    void Revert() override { CancelInvoke<&PoisonEffect::Tick>(); }
    float ActualDuration(float time) const override;
    void StartDuration(float time) override;

private:
    void Tick();
    PooledRef<BaseUnit> m_attacker;
    float m_damage = 0, m_reduceMove = 0, m_reduceAttack = 0;
};
