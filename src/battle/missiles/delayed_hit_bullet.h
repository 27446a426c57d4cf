#pragma once
#include "base_bullet.h"

// Shows an attack and calls back at the moment of its hit. The callback deals the damage. No unit needs this yet, since
// animation clips call the hits.
class DelayedHitBullet : public BaseBullet {
public:
    void Init(float hitDelay, float lifetime, const Delegate<>& onHit, const Vec3& position, bool isFacingRight);

private:
    void NotifyHit() { std::exchange(m_onHit, {})(); }
    Delegate<> m_onHit;
};
