#pragma once
#include "guided_bullet.h"

// Waits, flies to a place and calls back on arrival.
class FlyToPositionBullet : public GuidedBullet {
public:
    void Init(const Vec3& destination, const Delegate<const Vec3&>& onFlightEnd, float delay = 0);

protected:
    void OnArrive() override;

private:
    Delegate<const Vec3&> m_onFlightEnd;
};
