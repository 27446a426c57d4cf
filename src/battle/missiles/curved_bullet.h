#pragma once
#include "base_bullet.h"

// Flies a curve to a fixed place, in a fixed time, whatever anybody does meanwhile.
class CurvedBullet : public BaseBullet, public IUpdatable {
public:
    float curveMagnitude = 0.35f;  // how far it swings out, as a part of its way
    FIELDS(BaseBullet, curveMagnitude)
    void UpdateManually() override;

protected:
    void OnEnable() override { UpdateManager::Instance().Register(*this); }
    void OnDisable() override { UpdateManager::Instance().Unregister(*this); }
    void PoolReset() override;

    // It leaves on the first side and comes in from the second: 1 or -1.
    void Fly(const Vec3& end, float seconds, int startSide, int endSide);
    virtual void OnArrive() = 0;

private:
    Vec2 m_points[4];
    float m_flightTime = 1, m_elapsed = 0;
    bool m_isFlying = false;
};
