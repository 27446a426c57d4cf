#include "curved_bullet.h"

void CurvedBullet::PoolReset() {
    BaseBullet::PoolReset();
    m_isFlying = false;
}

void CurvedBullet::Fly(const Vec3& end, float seconds, int startSide, int endSide) {
    const Vec2 start = GetNode().Position(), path = Vec2(end) - start;
    const Vec2 sideways = Vec2{-path.y, path.x} * curveMagnitude;
    m_points[0] = start;
    m_points[1] = start + path * 0.25f + sideways * float(startSide);
    m_points[2] = start + path * 0.75f + sideways * float(endSide);
    m_points[3] = end;
    m_flightTime = std::max(seconds, 0.001f);
    m_elapsed = 0;
    m_isFlying = true;
    ShowPicture();
}

void CurvedBullet::UpdateManually() {
    if (!m_isFlying || IsPooled()) return;
    m_elapsed += World::Get().clock.delta;
    const float t = std::min(m_elapsed / m_flightTime, 1.f), left = 1 - t;
    GetNode().SetPosition(m_points[0] * (left * left * left) + m_points[1] * (3 * left * left * t) +
                          m_points[2] * (3 * left * t * t) + m_points[3] * (t * t * t));
    if (t < 1) return;
    m_isFlying = false;
    OnArrive();
}
