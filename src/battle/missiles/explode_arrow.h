#pragma once
#include "thrown_bullet.h"

// Explodes where it lands, and damages all units of the target's side nearby.
class ExplodeArrow : public ThrownBullet {
public:
    void Init(float damage, float radius, float flightTime, BaseUnit* shooter, BaseUnit* target,
              const UnitCallback& onDealDamage = {});

protected:
    void OnLand() override;

private:
    UnitCallback m_onDealDamage;
    float m_radius = 0;
    int m_layer = 0;  // the target's side; the target may be gone on landing
};
