#include "guided_bullet.h"

void GuidedBullet::PoolReset() {
    BaseBullet::PoolReset();
    m_isFlying = false;
}

void GuidedBullet::Fly(const Vec3& destination, float delay) {
    m_destination = destination;
    m_delay = delay;
    m_isFlying = true;
    ShowPicture(1, Vec2(destination) - GetNode().Position());
}

void GuidedBullet::UpdateManually() {
    if (!m_isFlying || IsPooled()) return;
    if (!UpdateDestination(m_destination)) {
        m_isFlying = false;
        return OnTargetLost();
    }
    const float delta = World::Get().clock.delta;
    if (m_delay > 0) m_delay -= delta;
    if (m_delay > 0) return;
    const Vec3 now = GetNode().Position();
    const Vec2 path = Vec2(m_destination) - now;
    const float step = speed * delta, distance = path.Length();
    if (distance > step) return GetNode().SetPosition(Vec2(now) + path * (step / distance));
    GetNode().SetPosition(m_destination);
    m_isFlying = false;
    OnArrive();
}
