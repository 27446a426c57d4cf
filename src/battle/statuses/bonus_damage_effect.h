#pragma once
#include "battle/units/status_effect.h"

// Each attack of its unit does some damage on top: a fixed sum, or a part of the victim's full health.
class BonusDamageEffect : public StatusEffect {
public:
    bool allowsMultiple = false;  // any number of them on a unit
    FIELDS(StatusEffect, allowsMultiple)
    void SetBonusDamage(float damage, DamageType type, float partOfMaxHealth = 0);
    bool IsBuff() const override { return true; }
    void HandleOnNewEffectAdded(StatusEffect& effect) override;

protected:
    void Apply() override;
    void Revert() override;

private:
    void OnAttack(const Hit& hit);
    float m_damage = 0, m_part = 0;
    DamageType m_type = DamageType::PHYSICS;
};
