#pragma once
#include "harm_effect.h"

// Hurts once a second, first after half a second. Burns are the same. It may slow its unit, too, as long as it is meant
// to last: that part does not end with the poison.
class PoisonEffect : public HarmEffect {
public:
    PoisonEffect() { myType = EFFECT_TYPE::POISON; }
    void SetPoisonData(float time, BaseUnit* unit, float damagePerSecond, BaseUnit* attacker = nullptr,
                       float reduceMoveSpeed = 0, float reduceAttackSpeed = 0);  // fractions

protected:
    float Severity() const override;  // the harm still to come
    void Apply() override;
    void Revert() override { CancelInvoke<&PoisonEffect::Tick>(); }
    float ActualDuration(float time) const override;
    void StartDuration(float time) override;

private:
    void Tick();
    PooledRef<BaseUnit> m_attacker;
    float m_damage = 0, m_reduceMove = 0, m_reduceAttack = 0;
};
