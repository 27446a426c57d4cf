#pragma once
#include "engine/engine.h"

// The flight path of a thrown object.
class Parabola {
public:
    void Init(float gravityScale, Vec2 start, Vec2 end, float seconds) {
        m_start = start;
        m_gravity = BallisticMotion::kGravity * gravityScale;
        m_startVelocity = BallisticMotion::LaunchVelocity(start, end, seconds, gravityScale);
    }
    Vec2 GetPosition(float time) const {
        return m_start + m_startVelocity * time + Vec2{0, m_gravity * time * time / 2};
    }

private:
    Vec2 m_start, m_startVelocity;
    float m_gravity = BallisticMotion::kGravity;
};
