#include "boomerang_bullet.h"

REGISTER_COMPONENT(BoomerangBullet)

void BoomerangBullet::PoolReset() {
    CircleColliderBullet::PoolReset();
    m_flightTime = 0;
}

void BoomerangBullet::StartFlight(const Vec3& targetPosition, Node& returnPoint, float flightTime) {
    m_start = GetNode().Position();
    m_turningPoint = targetPosition;
    m_returnNode = &returnPoint;
    m_returnOffset = m_start - Vec2(returnPoint.Position());
    m_flightTime = flightTime;
    m_elapsed = 0;
    ShowPicture();
}

void BoomerangBullet::UpdateManually() {
    if (m_flightTime <= 0) return;
    m_elapsed += World::Get().clock.delta;
    const float progress = std::min(m_elapsed / m_flightTime, 1.f) * 2;  // 0 to 1 on the way out, 1 to 2 back
    const Vec2 home = m_returnNode ? Vec2(m_returnNode->Position()) + m_returnOffset : m_start;
    const Vec2 start = progress <= 1 ? m_start : m_turningPoint, end = progress <= 1 ? m_turningPoint : home;
    GetNode().SetPosition(start + (end - start) * Ease(movementType, progress <= 1 ? progress : progress - 1));
}
