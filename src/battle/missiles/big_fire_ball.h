#pragma once
#include "thrown_bullet.h"

// A pot of fire. It bursts where it lands and burns there for a moment longer: whoever is hit, or still runs in, is
// slowed and burns on.
class BigFireBall : public ThrownBullet {
public:
    void Init(float damage, float radius, float duration, float slowPercent, float burnPercent, float flightTime,
              BaseUnit* shooter, const Vec3& destination);  // burns a part of the full health each second

protected:
    void OnLand() override;
    void OnTouch(BaseUnit& unit) override;

private:
    float m_duration = 0, m_slowPercent = 0, m_burnPercent = 0;
};
