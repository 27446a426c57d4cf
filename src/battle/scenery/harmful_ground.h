#pragma once
#include "battle/units/base_unit.h"
#include "ids/effect_id.h"

// Burning or poisonous ground: hurts whoever walks on it, of either side, until he leaves it. Troops only gather
// there when the player sends them.
class HarmfulGround : public Component {
public:
    EffectId::Value effect = EffectId::EFFECT_IGNITE_YELLOW;
    float loopTime = 1, effectTime = 2;  // seconds: between two looks, and that its effect lasts after each
    float damageOfHealth = 0;            // a second, part of the victim's full health
    float damagePerSec = 0;              // the same in points
    bool isSlowing = false;              // as any poison
    FIELDS(Component, effect, loopTime, effectTime, damageOfHealth, damagePerSec, isSlowing)

protected:
    void OnStart() override;
    void OnContactBegin(Collider& other) override;
    void OnContactEnd(Collider& other) override;

private:
    void DealDamage();
    struct Victim {
        LifeRef<BaseUnit> unit;
        LifeRef<Status> burn;  // from here: a stronger poison of somebody else's is left alone
    };
    void Hurt(Victim& victim) const;
    std::vector<Victim> m_victims;
};
