#pragma once
#include "harm_effect.h"

// Hurts its unit with each of its blows, and once a second while it strikes none. Its blows are weaker, too.
class BleedEffect : public HarmEffect {
public:
    BleedEffect() { myType = EFFECT_TYPE::BLEED; }
    void SetBleedData(float time, BaseUnit* unit, float damage, BaseUnit* attacker, float reduceAttack);  // a fraction

protected:
    float Severity() const override { return m_damage; }
    void Apply() override;
    void Undo() override;
    // Half a second for the last one to be felt.
    float TimeOnUnit(float time) const override { return HarmEffect::TimeOnUnit(time) + 0.5f; }

private:
    void Hurt();
    void OnAttack(const Hit& hit);
    LifeRef<BaseUnit> m_shooter;
    float m_damage = 0, m_reduceAttack = 0;
};
