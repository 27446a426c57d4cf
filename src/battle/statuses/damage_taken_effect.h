#pragma once
#include "battle/units/base_unit.h"
#include "battle/units/status_effect.h"

// Changes the damage that a unit takes. A `change` of 0.25 adds 25 % and is a debuff, -0.3 removes 30 % and is a buff.
class DamageTakenEffect : public StatusEffect {
public:
    void SetDamageTakenChange(float change, float time, BaseUnit* unit, DamageType type);
    void SetDamageTakenChange(float change, float time, BaseUnit* unit);  // for all damage types
    bool IsBuff() const override { return m_change < 0; }

protected:
    void Apply() override;
    void Revert() override;

private:
    void Set(float change, float time, BaseUnit* unit, DamageChangeType type);
    float m_change = 0;
    DamageChangeType m_type = DamageChangeType::ANY;
};
