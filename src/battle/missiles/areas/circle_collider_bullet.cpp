#include "circle_collider_bullet.h"

REGISTER_COMPONENT(CircleColliderBullet)

void CircleColliderBullet::Init(float radius, float lifetime, const Vec3& position, const UnitCallback& onEnter,
                                const UnitCallback& onLeave, int layer) {
    Get<Collider>()->SetRadius(radius);
    m_onEnter = onEnter;
    m_onLeave = onLeave;
    GetNode().SetPosition(position);
    SetLayer(layer);
    Invoke<&CircleColliderBullet::ReturnToPool>(lifetime);
}
