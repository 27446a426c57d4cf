#pragma once
#include "thrown_bullet.h"

// Lobbed at a place, where it hurts all around.
class BigMagicBall : public ThrownBullet {
public:
    void Init(float timeFly, const Vec3& end, float damage, float region, DamageType type, BaseUnit* shooter);

protected:
    void OnLand() override;

private:
    float m_radius = 0;
};
