#pragma once
#include "battle/missiles/areas/circle_collider_bullet.h"
#include "ui/easing.h"

// A circle that flies to a place and back to whoever threw it, wherever he has gone. Whoever it passes on both ways is
// told of twice.
class BoomerangBullet : public CircleColliderBullet, public IUpdatable {
public:
    Easing movementType = Easing::IN_OUT_QUAD;  // of each way
    FIELDS(CircleColliderBullet, movementType)
    void InitAnimation(const Vec3& targetPosition, Node& returnPoint, float flyTime);  // after Init
    void UpdateManually() override;

protected:
    void OnEnable() override { UpdateManager::Instance().Register(*this); }
    void OnDisable() override { UpdateManager::Instance().Unregister(*this); }
    void PoolReset() override;

private:
    Vec2 m_from, m_far, m_hand;  // the last one from the thrower
    Ref<Node> m_return;
    float m_flyTime = 0, m_passed = 0;
};
