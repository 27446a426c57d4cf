#pragma once
#include "harm_effect.h"

// Hurts its unit with each of its blows, and once a second while it strikes none. Its blows are weaker, too.
class BleedEffect : public HarmEffect {
public:
    BleedEffect() { myType = EFFECT_TYPE::BLEED; }
    void SetBleedData(float time, BaseUnit* unit, float damage, BaseUnit* attacker, float reduceAttack);  // a fraction

protected:
    float Severity() const override { return m_damage; }
    void Apply() override;
    void Revert() override;
    // Half a second for the last one to be felt.
    float ActualDuration(float time) const override { return HarmEffect::ActualDuration(time) + 0.5f; }

private:
    void Tick();
    void OnAttack(const Hit& hit);
    PooledRef<BaseUnit> m_attacker;
    float m_damage = 0, m_reduceAttack = 0;
};
