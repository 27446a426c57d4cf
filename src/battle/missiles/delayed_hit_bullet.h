#pragma once
#include "base_bullet.h"

// A blow that is only a picture: at its moment whoever ordered it is called, and acts himself.
class DelayedHitBullet : public BaseBullet {
public:
    void Init(float hitDelay, float lifetime, const Delegate<>& onHit, const Vec3& position, bool isFacingRight);

private:
    void NotifyHit() { std::exchange(m_onHit, {})(); }
    Delegate<> m_onHit;
};
