#pragma once
#include "thrown_bullet.h"

// Hovers until it is told to fly, or a second is over. Whoever made it is told when it is there.
class NightguardDreamerBallBullet : public ThrownBullet {
public:
    void Init(float flightTime, const Vec3& destination,
              const Delegate<BaseBullet*>& onFlyFinish);  // again: another place
    void Fly();

protected:
    void OnLand() override;
    void PoolReset() override;

private:
    Delegate<BaseBullet*> m_onFlyFinish;
    Vec3 m_destination;
    float m_flightTime = 0;
    bool m_hasFlown = false;
};
