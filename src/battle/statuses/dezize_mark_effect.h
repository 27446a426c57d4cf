#pragma once
#include "poison_effect.h"

// Poison, and an open flank: its unit takes more damage while it lasts.
class DezizeMarkEffect : public DynamicEffect {
public:
    DezizeMarkEffect() { myType = EFFECT_TYPE::MARK; }
    void DezizeMarkSetData(float poisonDamage, float damageBonusPercent, DamageType type, bool isApplyAll);
    Event<BaseUnit*> onExpire;  // cleared after each use

protected:
    void Apply() override;
    void Undo() override;
    void PoolReset() override;

private:
    float m_poisonDamage = 0, m_bonus = 0;
    DamageType m_type = DamageType::PHYSICS;
    bool m_isApplyAll = false;
    LifeRef<PoisonEffect> m_poison;
};
