#include "boomerang_bullet.h"

#include "base/layer_constants.h"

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
    m_touched.clear();
    m_touchedLayer = GetNode().Layer();
    SetLayer(LayerConstants::DEFAULT);  // MoveTo detects the units
    ShowPicture();
}

void BoomerangBullet::UpdateManually() {
    if (m_flightTime <= 0) return;
    m_elapsed += World::Get().clock.delta;
    const float progress = std::min(m_elapsed / m_flightTime, 1.f) * 2;  // 0 to 1 on the way out, 1 to 2 back
    const Vec2 home = m_returnNode ? Vec2(m_returnNode->Position()) + m_returnOffset : m_start;
    const Vec2 start = progress <= 1 ? m_start : m_turningPoint, end = progress <= 1 ? m_turningPoint : home;
    MoveTo(start + (end - start) * Ease(movementType, progress <= 1 ? progress : progress - 1));
}

// Moves in short steps. Physics would miss the units that a fast circle passes between two of its steps.
void BoomerangBullet::MoveTo(Vec2 place) {
    constexpr float kStep = 0.2f;
    const Vec2 from = GetNode().Position(), path = place - from;
    const int steps = 1 + int(path.Length() / kStep);
    for (int i = 1; i <= steps; ++i) {
        GetNode().SetPosition(from + path * (float(i) / float(steps)));
        const std::vector<const BaseUnit*> before = std::exchange(m_touched, {});
        ForEachUnitAround(Get<Collider>()->Radius(), m_touchedLayer, [&](BaseUnit& unit) {
            m_touched.push_back(&unit);
            if (!std::ranges::count(before, &unit)) OnTouch(unit);
        });
    }
}
