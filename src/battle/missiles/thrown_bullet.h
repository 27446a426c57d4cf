#pragma once
#include "base_bullet.h"

// Base class of missiles that fly under gravity and reach their destination after a given time.
class ThrownBullet : public BaseBullet, public IUpdatable {
public:
    void UpdateManually() override;

protected:
    void OnEnable() override { UpdateManager::Instance().Register(*this); }
    void OnDisable() override { UpdateManager::Instance().Unregister(*this); }
    void PoolReset() override;

    void Throw(const Vec3& aim, float seconds);                       // from the current position
    Vec3 PredictHitPoint(const BaseUnit& unit, float seconds) const;  // where the unit's body will be
    virtual void OnFly() {}                                           // each frame, after the move
    virtual void OnLand() {}
    float Progress() const { return 1 - m_remaining / m_flightTime; }
    Vec2 Velocity() const;
    bool Hits(const BaseUnit& unit) const;  // whether this frame's move passed through the unit

private:
    Vec3 m_start, m_destination;
    Vec2 m_startVelocity, m_lastPosition;
    float m_flightTime = 1, m_remaining = 0;
};
