#pragma once
#include "battle/units/status_effect.h"

// Bursts and damages its unit when it has been applied `maxStack` times. Marks with different ids count separately.
class DeathMarkEffect : public StatusEffect {
public:
    DeathMarkEffect() { myType = EFFECT_TYPE::DEATH_MARK; }
    void SetDeathMarkData(float damage, DamageType type, int maxStack);
    void AddStack();
    Event<BaseUnit*> onBurst;  // handlers are removed before each new use
    void HandleOnNewEffectAdded(StatusEffect& effect) override;

protected:
    void Apply() override { AddStack(); }
    void PoolReset() override;

private:
    float m_damage = 0;
    DamageType m_type = DamageType::PHYSICS;
    int m_stack = 0, m_maxStack = 1;
};
