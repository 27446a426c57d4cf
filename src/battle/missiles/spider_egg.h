#pragma once
#include "thrown_bullet.h"

// An egg that is thrown to a place. The callback hatches it there.
class SpiderEgg : public ThrownBullet {
public:
    void Init(float flightTime, const Vec3& destination, const Delegate<const Vec3&>& onComplete);

protected:
    void OnLand() override;

private:
    Delegate<const Vec3&> m_onComplete;
};
