#pragma once
#include "guided_bullet.h"

// Flies straight to a fixed place and stays there for a moment. `onCollision` gets the units on its way, if the bullet
// has a layer that touches them.
class StraightBullet : public GuidedBullet {
public:
    void Init(const Vec3& destination, float speed, const Delegate<BaseBullet*>& onFlightEnd,
              const UnitCallback& onCollision = {}, float extraLingerTime = 0);

protected:
    void OnArrive() override;
    void OnTouch(BaseUnit& unit) override { m_onCollision(&unit); }

private:
    Delegate<BaseBullet*> m_onFlightEnd;
    UnitCallback m_onCollision;
    float m_extraLingerTime = 0;
};
