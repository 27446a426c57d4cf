#include "circle_collider_bullet.h"

REGISTER_COMPONENT(CircleColliderBullet)

void CircleColliderBullet::Init(float region, float time, const Vec3& position, const UnitCallback& inRange,
                                const UnitCallback& outRange, int layerTarget) {
    Get<Collider>()->SetRadius(region);
    m_onEnter = inRange;
    m_onLeave = outRange;
    GetNode().SetPosition(position);
    SetLayer(layerTarget);
    Invoke<&CircleColliderBullet::ReturnToPool>(time);
}
