#pragma once
#include "battle/missiles/areas/circle_collider_bullet.h"
#include "ui/easing.h"

// A circle that flies to a place and back to the thrower, even when the thrower has moved. The first callback gets a
// unit twice if the circle passes it on both ways. The callback for units that leave is not called.
class BoomerangBullet : public CircleColliderBullet, public IUpdatable {
public:
    Easing movementType = Easing::IN_OUT_QUAD;  // for each way
    FIELDS(CircleColliderBullet, movementType)
    void StartFlight(const Vec3& targetPosition, Node& returnPoint, float flightTime);  // call it after Init
    void UpdateManually() override;

protected:
    void OnEnable() override { UpdateManager::Instance().Register(*this); }
    void OnDisable() override { UpdateManager::Instance().Unregister(*this); }
    void PoolReset() override;

private:
    void MoveTo(Vec2 place);
    Vec2 m_start, m_turningPoint, m_returnOffset;  // m_returnOffset: from m_returnNode
    Ref<Node> m_returnNode;
    float m_flightTime = 0, m_elapsed = 0;
    int m_touchedLayer = 0;
    std::vector<const BaseUnit*> m_touched;  // the units in the circle
};
