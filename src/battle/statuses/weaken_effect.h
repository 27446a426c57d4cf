#pragma once
#include "harm_effect.h"

// Its unit deals less damage. It counts as a buff: no guard keeps it off, and bosses bear it for all its time.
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
