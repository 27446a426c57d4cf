#pragma once
#include "harm_effect.h"

// Damages a unit each time that the unit attacks, and once a second between attacks. Also weakens the unit's attacks.
class BleedEffect : public HarmEffect {
public:
    BleedEffect() { myType = EFFECT_TYPE::BLEED; }
    // `reduceAttack` is a fraction.
    void SetBleedData(BaseUnit* unit, float damage, float time, BaseUnit* attacker, float reduceAttack);

protected:
    float Severity() const override { return m_damage; }
    void Apply() override;
    void Revert() override;
    // Half a second longer, so that the last tick still happens.
    float ActualDuration(float time) const override { return HarmEffect::ActualDuration(time) + 0.5f; }

private:
    void Tick();
    void OnAttack(const Hit& hit);
    PooledRef<BaseUnit> m_attacker;
    float m_damage = 0, m_reduceAttack = 0;
};
