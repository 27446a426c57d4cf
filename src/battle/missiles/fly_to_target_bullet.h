#pragma once
#include "guided_bullet.h"

// Follows a unit and tells when it is there. Whoever sent it does the rest.
class FlyToTargetBullet : public GuidedBullet {
public:
    void Init(float speed, BaseUnit* target, const UnitCallback& onFlyFinish);  // told none when he is gone

protected:
    bool UpdateDestination(Vec3& destination) override;
    void OnArrive() override { Finish(target); }
    void OnTargetLost() override { Finish(nullptr); }

private:
    void Finish(BaseUnit* unit);
    UnitCallback m_onFlyFinish;
};
