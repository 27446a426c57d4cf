#pragma once
#include "dynamic_effect.h"
#include "ids/effect_id.h"

// Whoever dies with this mark on him explodes.
class MagicMarkEffect : public DynamicEffect {
public:
    MagicMarkEffect() { myType = EFFECT_TYPE::MARK; }
    EffectId::Value explosion{};  // the effect that shows it
    std::string explodeSound = "battle/magic_impact";
    FIELDS(DynamicEffect, explosion, explodeSound)

    void SetMagicMarkData(float damage, float region, float time, DamageType type, AttackType kind, BaseUnit* shooter,
                          BaseUnit* enemy);
    void HandleOnGetKilled(float damage, DamageType type, AttackType kind, BaseUnit* attacker) override;

private:
    float m_damage = 0, m_region = 0;
    DamageType m_type = DamageType::MAGIC;
    AttackType m_attackType = AttackType::AOE;
    LifeRef<BaseUnit> m_shooter;
};
