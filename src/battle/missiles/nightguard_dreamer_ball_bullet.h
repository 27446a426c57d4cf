#pragma once
#include "thrown_bullet.h"

// Hovers until Fly is called, or for a second at most, and then flies. It calls back on landing.
class NightguardDreamerBallBullet : public ThrownBullet {
public:
    void Init(float flightTime, const Vec3& destination, const Delegate<BaseBullet*>& onFlightEnd);
    void Fly();

protected:
    void OnLand() override;
    void PoolReset() override;

private:
    Delegate<BaseBullet*> m_onFlightEnd;
    Vec3 m_destination;
    float m_flightTime = 0;
    bool m_hasFlown = false;
};
