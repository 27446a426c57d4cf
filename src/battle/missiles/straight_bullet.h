#pragma once
#include "guided_bullet.h"

// Flies straight to a fixed place and stays there for a moment.
class StraightBullet : public GuidedBullet {
public:
    void Init(const Vec3& destination, float speed, const Delegate<BaseBullet*>& onFlightEnd);

protected:
    void OnArrive() override;

private:
    Delegate<BaseBullet*> m_onFlightEnd;
};
