#pragma once
#include "thrown_bullet.h"

// A pot of fire that explodes where it lands and burns there for a moment. It damages, slows and ignites the enemies
// that are there or enter.
class BigFireBall : public ThrownBullet {
public:
    // `effectTime`: seconds for which victims are slow and burn. `burnPercent`: the percentage of their full health
    // that they lose each second.
    void Init(float damage, float radius, float effectTime, float slowPercent, float burnPercent, float flightTime,
              BaseUnit* shooter, const Vec3& destination);

protected:
    void OnLand() override;
    void OnTouch(BaseUnit& unit) override;

private:
    float m_effectTime = 0, m_slowPercent = 0, m_burnPercent = 0;
};
