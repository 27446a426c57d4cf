#include "boomerang_bullet.h"

REGISTER_COMPONENT(BoomerangBullet)

void BoomerangBullet::PoolReset() {
    CircleColliderBullet::PoolReset();
    m_flyTime = 0;
}

void BoomerangBullet::InitAnimation(const Vec3& targetPosition, Node& returnPoint, float flyTime) {
    m_from = GetNode().Position();
    m_far = targetPosition;
    m_return = &returnPoint;
    m_hand = m_from - Vec2(returnPoint.Position());
    m_flyTime = flyTime;
    m_passed = 0;
    ShowPicture();
}

void BoomerangBullet::UpdateManually() {
    if (m_flyTime <= 0) return;
    m_passed += World::Get().clock.delta;
    const float way = std::min(m_passed / m_flyTime, 1.f) * 2;  // to 1 out, to 2 back
    const Vec2 home = m_return ? Vec2(m_return->Position()) + m_hand : m_from;
    const Vec2 start = way <= 1 ? m_from : m_far, end = way <= 1 ? m_far : home;
    GetNode().SetPosition(start + (end - start) * Ease(movementType, way <= 1 ? way : way - 1));
}
