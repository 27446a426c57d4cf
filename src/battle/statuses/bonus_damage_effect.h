#pragma once
#include "battle/units/status_effect.h"

// Adds damage to each attack of its unit: a fixed amount, plus a fraction of the victim's maximum health.
class BonusDamageEffect : public StatusEffect {
public:
    bool allowsMultiple = false;  // a unit may have any number of these effects
    FIELDS(StatusEffect, allowsMultiple)
    void SetBonusDamage(float damage, DamageType type, float healthFraction = 0);
    bool IsBuff() const override { return true; }
    void HandleOnNewEffectAdded(StatusEffect& effect) override;

protected:
    void Apply() override;
    void Revert() override;

private:
    void OnAttack(const Hit& hit);
    float m_damage = 0, m_healthFraction = 0;
    DamageType m_type = DamageType::PHYSICS;
};
