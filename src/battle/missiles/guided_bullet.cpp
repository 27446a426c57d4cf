#include "guided_bullet.h"

void GuidedBullet::PoolReset() {
    BaseBullet::PoolReset();
    m_isFlying = false;
}

void GuidedBullet::Fly(const Vec3& aim, float delay) {
    m_destination = aim;
    m_delay = delay;
    m_isFlying = true;
    ShowPicture(1, Vec2(aim) - GetNode().Position());
}

void GuidedBullet::UpdateManually() {
    if (!m_isFlying || IsPooled()) return;
    if (!UpdateDestination(m_destination)) {
        m_isFlying = false;
        return OnTargetLost();
    }
    const float delta = World::Get().clock.delta;
    if (m_delay > 0 && (m_delay -= delta) > 0) return;
    const Vec3 now = GetNode().Position();
    const Vec2 way = Vec2(m_destination) - now;
    const float step = speed * delta, left = way.Length();
    if (left > step) return GetNode().SetPosition(Vec2(now) + way * (step / left));
    GetNode().SetPosition(m_destination);
    m_isFlying = false;
    OnArrive();
}
