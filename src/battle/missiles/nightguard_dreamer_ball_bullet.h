#pragma once
#include "thrown_bullet.h"

// Hovers until it is told to fly, or a second is over. Whoever made it is told when it is there.
class NightguardDreamerBallBullet : public ThrownBullet {
public:
    void Init(float flyTime, const Vec3& end, const Delegate<BaseBullet*>& onFlyFinish);  // again: another place
    void Fly();

protected:
    void OnLand() override;
    void PoolReset() override;

private:
    Delegate<BaseBullet*> m_onFlyFinish;
    Vec3 m_end;
    float m_flyTime = 0;
    bool m_hasFlown = false;
};
