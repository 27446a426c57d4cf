#pragma once
#include "battle/units/status.h"

// Its unit deals less damage. It counts as a buff: no guard keeps it off, and bosses bear it for all its time.
class WeakenEffect : public Status {
public:
    WeakenEffect() { myType = EFFECT_TYPE::REDUCE_DAMAGE; }
    void SetWeakenData(BaseUnit* unit, float fraction, float time);
    bool IsEffectBuff() const override { return true; }

protected:
    void Apply() override;
    void Undo() override;

private:
    float m_fraction = 0;
};
