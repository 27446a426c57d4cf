#pragma once
#include "thrown_bullet.h"

// Lobbed at a unit and never misses it, wherever it has gone meanwhile.
class FireBall : public ThrownBullet {
public:
    void Init(float damage, float flightTime, BaseUnit* shooter, BaseUnit* target, bool isMarked = false);

protected:
    void OnLand() override;
};
