#pragma once
#include "guided_bullet.h"

// Follows a unit and tells when it is there. Whoever sent it does the rest.
class FlyToTargetBullet : public GuidedBullet {
public:
    void Init(float speed, BaseUnit* target, const UnitCallback& onFlyFinish);  // told none when he is gone

protected:
    bool FindAim(Vec3& aim) override;
    void OnArrive() override { Finish(target); }
    void OnLost() override { Finish(nullptr); }

private:
    void Finish(BaseUnit* unit);
    UnitCallback m_onFlyFinish;
};
