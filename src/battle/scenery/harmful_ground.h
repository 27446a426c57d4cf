#pragma once
#include "battle/units/base_unit.h"
#include "ids/effect_id.h"

// Burning or poisonous ground: hurts whoever walks on it, of either side, until he leaves it. Troops only gather
// there when the player sends them.
class HarmfulGround : public Component {
public:
    EffectId::Value effect = EffectId::EFFECT_IGNITE_YELLOW;
    float damageInterval = 1, effectTime = 2;  // seconds: between two looks, and that its effect lasts after each
    float healthSharePerSec = 0;               // a second, part of the victim's full health
    float damagePerSec = 0;                    // the same in points
    bool isSlowing = false;                    // as any poison
    FIELDS(Component, effect, damageInterval, effectTime, healthSharePerSec, damagePerSec, isSlowing)

protected:
    void OnStart() override;
    void OnContactBegin(Collider& other) override;
    void OnContactEnd(Collider& other) override;

private:
    void DealDamage();
    struct Victim {
        PooledRef<BaseUnit> unit;
        PooledRef<StatusEffect> burn;  // from here: a stronger poison of somebody else's is left alone
    };
    void Hurt(Victim& victim) const;
    std::vector<Victim> m_victims;
};
