#pragma once
#include "base_bullet.h"

// A blow that is only a picture: at its moment whoever ordered it is called, and acts himself.
class DelayedHitBullet : public BaseBullet {
public:
    void Init(float timeCallback, float time, const Delegate<>& onCallback, const Vec3& position, bool isFlip);

private:
    void NotifyHit() { std::exchange(m_onHit, {})(); }
    Delegate<> m_onHit;
};
