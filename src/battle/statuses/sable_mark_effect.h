#pragma once
#include "poison_effect.h"

// Poison, and an open flank: its unit takes more damage while it lasts.
class SableMarkEffect : public Status {
public:
    SableMarkEffect() { myType = EFFECT_TYPE::MARK, isStackable = true; }
    void SableMarkSetData(float poisonDamage, float damageBonusPercent, DamageType type, bool isApplyAll);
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
