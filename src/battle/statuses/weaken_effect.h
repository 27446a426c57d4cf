#pragma once
#include "harm_effect.h"

// Lowers its unit's damage. Counts as a buff, so debuff immunity does not prevent it and bosses do not shorten it.
class WeakenEffect : public HarmEffect {
public:
    WeakenEffect() { myType = EFFECT_TYPE::REDUCE_DAMAGE; }
    void SetWeakenData(BaseUnit* unit, float fraction, float time);
    bool IsBuff() const override { return true; }

protected:
    float Severity() const override { return m_fraction; }
    void Apply() override;
    void Revert() override;

private:
    float m_fraction = 0;
};
