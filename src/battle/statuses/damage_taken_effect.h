#pragma once
#include "battle/units/base_unit.h"
#include "battle/units/status_effect.h"

// Changes the damage that a unit takes. A `change` of 0.25 adds 25 % and is a debuff, -0.3 removes 30 % and is a buff.
class DamageTakenEffect : public StatusEffect {
public:
    void SetDamageTakenChange(BaseUnit* unit, float change, float time, DamageChangeType type = DamageChangeType::ANY);
    bool IsBuff() const override { return m_change < 0; }

protected:
    void Apply() override;
    void Revert() override;

private:
    float m_change = 0;
    DamageChangeType m_type = DamageChangeType::ANY;
};
