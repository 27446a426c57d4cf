#pragma once
#include "thrown_bullet.h"

// A lobbed ball that damages all enemies around the place where it lands.
class BigMagicBall : public ThrownBullet {
public:
    void Init(float flightTime, const Vec3& destination, float damage, float radius, DamageType type,
              BaseUnit* shooter);

protected:
    void OnLand() override;

private:
    float m_radius = 0;
};
