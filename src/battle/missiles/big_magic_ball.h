#pragma once
#include "thrown_bullet.h"

// A lobbed ball that damages all enemies around the place where it lands.
class BigMagicBall : public ThrownBullet {
public:
    void Init(float damage, DamageType type, float radius, float flightTime, BaseUnit* shooter,
              const Vec3& destination);

protected:
    void OnLand() override;

private:
    float m_radius = 0;
};
