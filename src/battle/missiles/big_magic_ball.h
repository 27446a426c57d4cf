#pragma once
#include "thrown_bullet.h"

// Lobbed at a place, where it hurts all around.
class BigMagicBall : public ThrownBullet {
public:
    void Init(float flightTime, const Vec3& destination, float damage, float radius, DamageType type,
              BaseUnit* shooter);

protected:
    void OnLand() override;

private:
    float m_radius = 0;
};
