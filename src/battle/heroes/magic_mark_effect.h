#pragma once
#include "battle/units/status_effect.h"
#include "ids/effect_id.h"

// Makes the marked unit explode when the unit dies, even by the hit that marks it.
class MagicMarkEffect : public StatusEffect {
public:
    MagicMarkEffect() {
        myType = EFFECT_TYPE::MARK;
        isStackable = true;
    }
    EffectId::Value explosion{};  // shown when the unit explodes
    std::string explodeSound = "battle/magic_impact";
    FIELDS(StatusEffect, explosion, explodeSound)

    void SetMagicMarkData(BaseUnit* unit, float damage, DamageType type, float radius, float time, BaseUnit* shooter);
    bool CanBeAddedTo(const BaseUnit&) const override { return true; }
    void HandleOnGetKilled() override;

private:
    float m_damage = 0, m_radius = 0;
    DamageType m_type = DamageType::MAGIC;
    PooledRef<BaseUnit> m_shooter;
};
