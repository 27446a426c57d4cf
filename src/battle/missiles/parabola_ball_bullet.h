#pragma once
#include "base/layer_constants.h"
#include "thrown_bullet.h"

// Flies to a place, or to the first unit that it meets in the last fifth of its flight. The callback deals the damage,
// at the ball's position.
class ParabolaBallBullet : public ThrownBullet {
public:
    void Init(float flightTime, const Vec3& destination, const Delegate<BaseBullet*>& onFlightEnd,
              int layer = LayerConstants::ENEMY_ONLY);

protected:
    void OnFly() override;
    void OnLand() override;

private:
    Delegate<BaseBullet*> m_onFlightEnd;
    int m_layer = 0;  // units on this layer stop the ball
};
