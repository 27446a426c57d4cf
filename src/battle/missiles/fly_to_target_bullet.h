#pragma once
#include "guided_bullet.h"

// Follows a unit and calls back on arrival. The callback gets null when the unit is gone.
class FlyToTargetBullet : public GuidedBullet {
public:
    void Init(float speed, BaseUnit* target, const UnitCallback& onFlightEnd);

protected:
    bool UpdateDestination(Vec3& destination) override;
    void OnArrive() override { Finish(target); }
    void OnTargetLost() override { Finish(nullptr); }

private:
    void Finish(BaseUnit* unit);
    UnitCallback m_onFlightEnd;
};
