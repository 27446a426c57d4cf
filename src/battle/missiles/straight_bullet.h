#pragma once
#include "guided_bullet.h"

// Flies straight to a place, tells of everybody on its way if it has a layer and somebody to tell, and stays there for
// a moment.
class StraightBullet : public GuidedBullet {
public:
    void Init(const Vec3& destination, float speed, const Delegate<BaseBullet*>& onFlyComplete,
              const UnitCallback& onCollision = {}, float extraLingerTime = 0);

protected:
    void OnArrive() override;
    void OnTouch(BaseUnit& unit) override { m_onCollision(&unit); }

private:
    Delegate<BaseBullet*> m_onFlyComplete;
    UnitCallback m_onCollision;
    float m_extraLingerTime = 0;
};
