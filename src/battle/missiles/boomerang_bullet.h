#pragma once
#include "battle/missiles/areas/circle_collider_bullet.h"
#include "ui/easing.h"

// A circle that flies to a place and back to whoever threw it, wherever he has gone. Whoever it passes on both ways is
// told of twice.
class BoomerangBullet : public CircleColliderBullet, public IUpdatable {
public:
    Easing movementType = Easing::IN_OUT_QUAD;  // of each way
    FIELDS(CircleColliderBullet, movementType)
    void StartFlight(const Vec3& targetPosition, Node& returnPoint, float flightTime);  // after Init
    void UpdateManually() override;

protected:
    void OnEnable() override { UpdateManager::Instance().Register(*this); }
    void OnDisable() override { UpdateManager::Instance().Unregister(*this); }
    void PoolReset() override;

private:
    Vec2 m_start, m_turningPoint, m_returnOffset;  // the last one from the thrower
    Ref<Node> m_returnNode;
    float m_flightTime = 0, m_elapsed = 0;
};
