#pragma once
#include "base_bullet.h"

// Thrown under gravity: exactly at its aim when its time is over.
class ThrownBullet : public BaseBullet, public IUpdatable {
public:
    void UpdateManually() override;

protected:
    void OnEnable() override { UpdateManager::Instance().Register(*this); }
    void OnDisable() override { UpdateManager::Instance().Unregister(*this); }
    void PoolReset() override;

    void Throw(const Vec3& aim, float seconds);                       // from where it stands
    Vec3 PredictHitPoint(const BaseUnit& unit, float seconds) const;  // where its body will be
    virtual void OnFly() {}                                           // once a frame, in its new place
    virtual void OnLand() {}
    float Progress() const { return 1 - m_remaining / m_flightTime; }
    Vec2 Velocity() const;
    bool Hits(const BaseUnit& unit) const;  // on this frame's piece of its way

private:
    Vec3 m_start, m_destination;
    Vec2 m_startVelocity, m_lastPosition;
    float m_flightTime = 1, m_remaining = 0;
};
