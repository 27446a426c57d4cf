#pragma once
#include "base_bullet.h"

// Base class of missiles that fly straight to a destination, which may move.
class GuidedBullet : public BaseBullet, public IUpdatable {
public:
    float speed = 8;  // units per second
    FIELDS(BaseBullet, speed)
    void UpdateManually() override;

protected:
    void OnEnable() override { UpdateManager::Instance().Register(*this); }
    void OnDisable() override { UpdateManager::Instance().Unregister(*this); }
    void PoolReset() override;

    void Fly(const Vec3& destination, float delay = 0);     // waits for the delay first
    virtual bool UpdateDestination(Vec3&) { return true; }  // called each frame; false: the target is gone
    virtual void OnArrive() = 0;
    virtual void OnTargetLost() { ReturnToPool(); }

private:
    Vec3 m_destination;
    float m_delay = 0;
    bool m_isFlying = false;
};
