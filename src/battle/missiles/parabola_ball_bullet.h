#pragma once
#include "base/layer_constants.h"
#include "thrown_bullet.h"

// Thrown at a place, or at the first who stands in the last fifth of its way. It hurts nobody itself: whoever threw it
// acts when it is told, and finds the ball where it came down.
class ParabolaBallBullet : public ThrownBullet {
public:
    void Init(float flightTime, const Vec3& destination, const Delegate<BaseBullet*>& onFlyFinish,
              int layer = LayerConstants::ENEMY_ONLY);

protected:
    void OnFly() override;
    void OnLand() override;

private:
    Delegate<BaseBullet*> m_onFlyFinish;
    int m_layer = 0;  // of those who stop it
};
