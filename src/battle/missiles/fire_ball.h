#pragma once
#include "thrown_bullet.h"

// A lobbed ball that always hits its target, even when the target has moved away.
class FireBall : public ThrownBullet {
public:
    void Init(float damage, float flightTime, BaseUnit* shooter, BaseUnit* target, bool isLarge = false);

protected:
    void OnLand() override;
};
