#pragma once
#include "battle/units/base_unit.h"
#include "ids/effect_id.h"

// Burning or poisonous ground that hurts ground units of both sides while they are on it. Soldiers gather there only
// when the player sends them.
class HarmfulGround : public Component {
public:
    EffectId::Value effect = EffectId::EFFECT_IGNITE_YELLOW;
    float damageInterval = 1, effectTime = 2;  // seconds between renewals of the effect; its duration
    float healthSharePerSec = 0;               // share of the victim's full health
    float damagePerSec = 0;                    // in points, added to healthSharePerSec
    bool isSlowing = false;                    // slows victims as much as poison does
    FIELDS(Component, effect, damageInterval, effectTime, healthSharePerSec, damagePerSec, isSlowing)

protected:
    void OnStart() override;
    void OnContactBegin(Collider& other) override;
    void OnContactEnd(Collider& other) override;

private:
    void DealDamage();
    struct Victim {
        PooledRef<BaseUnit> unit;
        PooledRef<StatusEffect> burn;  // only this ground's own effect, not a stronger one from elsewhere
    };
    void Hurt(Victim& victim) const;
    std::vector<Victim> m_victims;
};
