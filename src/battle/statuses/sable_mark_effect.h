#pragma once
#include "battle/units/base_unit.h"
#include "poison_effect.h"

// Poisons its unit, and makes it take more damage.
class SableMarkEffect : public StatusEffect {
public:
    SableMarkEffect() {
        myType = EFFECT_TYPE::MARK;
        isStackable = true;
    }
    // The bonus raises only damage of this type.
    void SetSableMarkData(BaseUnit* unit, float poisonDamage, float damageBonus, float time,
                          DamageChangeType type = DamageChangeType::ANY);
    Event<BaseUnit*> onExpire;  // handlers are removed before each new use

protected:
    void Apply() override;
    void Revert() override;
    void PoolReset() override;

private:
    float m_poisonDamage = 0, m_damageBonus = 0;
    DamageChangeType m_type = DamageChangeType::ANY;
    PooledRef<PoisonEffect> m_poison;
};
