#pragma once
#include "curved_bullet.h"

// One of two balls that fly to the target on opposite curves. Only one of them carries the damage.
class LightBall : public CurvedBullet {
public:
    float speed = 6;  // units per second; no flight takes longer than a second
    FIELDS(CurvedBullet, speed)
    void Init(float damage, int side, BaseUnit* shooter, BaseUnit* target, bool isLarge = false);

protected:
    void OnArrive() override;
};
