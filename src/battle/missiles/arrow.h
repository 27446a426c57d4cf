#pragma once
#include "thrown_bullet.h"

// A missile that can hit only its target, and only in the second half of its flight. If the target is not where it was
// expected, the arrow sticks in the ground. Spears, knives and axes are arrows, too.
class Arrow : public ThrownBullet {
public:
    // `onFlightEnd` receives the unit that was hit, or null. `sticks`: an arrow that misses stays in the ground for a
    // while. Others burst there.
    void Init(float damage, float flightTime, BaseUnit* shooter, BaseUnit* target, const UnitCallback& onFlightEnd = {},
              bool sticks = true);
    void Init(float flightTime, const Vec3& position);  // does no damage

protected:
    void OnFly() override;
    void OnLand() override;
    virtual void Strike(BaseUnit& victim) { AttackAsShooter(victim, {damage, damageType, attackType}); }

private:
    void StartFlight(const Vec3& aim, float flightTime, float height);
    void Finish(BaseUnit* victim);
    UnitCallback m_onFlightEnd;
    bool m_sticks = true;
    float m_targetHeight = 0;  // height of the aimed point above the ground; 0 once the arrow has missed
};
