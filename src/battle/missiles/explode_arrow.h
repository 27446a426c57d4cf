#pragma once
#include "thrown_bullet.h"

// Explodes where it lands, and damages all enemies nearby.
class ExplodeArrow : public ThrownBullet {
public:
    void Init(float damage, float radius, float flightTime, BaseUnit* shooter, BaseUnit* target,
              const UnitCallback& onDealDamage = {});

protected:
    void OnLand() override;

private:
    UnitCallback m_onDealDamage;
    float m_radius = 0;
};
