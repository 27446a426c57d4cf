#pragma once
#include "thrown_bullet.h"

// Explodes at the end of its way and hurts all on the target's side who are near.
class ExplodeArrow : public ThrownBullet {
public:
    void Init(float damage, float radius, float flightTime, BaseUnit* shooter, BaseUnit* target,
              const UnitCallback& onDealDamage = {});

protected:
    void OnLand() override;

private:
    UnitCallback m_onDealDamage;
    float m_radius = 0;
    int m_layer = 0;  // of those it hurts: the target may be gone by then
};
