#pragma once
#include "dynamic_effect.h"

// Hurts its unit whenever that attacks, and weakens its blows.
class BleedEffect : public DynamicEffect {
public:
    BleedEffect() { myType = EFFECT_TYPE::BLEED; }
    void SetBleedData(float time, BaseUnit* attacker, BaseUnit* unit, float damage, float reduceAttack);  // a fraction

protected:
    void Apply() override;
    void Undo() override;

private:
    void OnAttack(float damage, DamageType type, AttackType attackType, BaseUnit* attacker, BaseUnit* victim);
    LifeRef<BaseUnit> m_shooter;
    float m_damage = 0, m_reduceAttack = 0;
};
