#pragma once
#include "base_bullet.h"

// Steered: flies straight at its aim, wherever that goes, until it is there.
class GuidedBullet : public BaseBullet, public IUpdatable {
public:
    float speed = 8;  // units a second
    FIELDS(BaseBullet, speed)
    void UpdateManually() override;

protected:
    void OnEnable() override { UpdateManager::Instance().Register(*this); }
    void OnDisable() override { UpdateManager::Instance().Unregister(*this); }
    void PoolReset() override;

    void Fly(const Vec3& destination, float delay = 0);     // stands still before that
    virtual bool UpdateDestination(Vec3&) { return true; }  // moves it; false: there is nothing to fly to any more
    virtual void OnArrive() = 0;
    virtual void OnTargetLost() { ReturnToPool(); }

private:
    Vec3 m_destination;
    float m_delay = 0;
    bool m_isFlying = false;
};
