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

    void Throw(const Vec3& aim, float seconds);             // from where it stands
    Vec3 AimAt(const BaseUnit& unit, float seconds) const;  // where its body will be
    virtual void OnFly() {}                                 // once a frame, in its new place
    virtual void OnLand() {}
    float Progress() const { return 1 - m_left / m_seconds; }
    Vec2 Speed() const;
    bool Meets(const BaseUnit& unit) const;  // on this frame's piece of its way

private:
    Vec3 m_from, m_aim;
    Vec2 m_speed, m_last;
    float m_seconds = 1, m_left = 0;
};
