#pragma once
#include "base_bullet.h"

// Base class of missiles that fly a curve to a fixed place in a fixed time.
class CurvedBullet : public BaseBullet, public IUpdatable {
public:
    float curveMagnitude = 0.35f;  // how far the curve swings out, as a share of the distance
    FIELDS(BaseBullet, curveMagnitude)
    void UpdateManually() override;

protected:
    void OnEnable() override { UpdateManager::Instance().Register(*this); }
    void OnDisable() override { UpdateManager::Instance().Unregister(*this); }
    void PoolReset() override;

    // `startSide` and `endSide`: 1 or -1, the side of the straight line on which each half of the curve lies.
    void Fly(const Vec3& end, float seconds, int startSide, int endSide);
    virtual void OnArrive() = 0;

private:
    Vec2 m_points[4];
    float m_flightTime = 1, m_elapsed = 0;
    bool m_isFlying = false;
};
