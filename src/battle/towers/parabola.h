#pragma once
#include "engine/engine.h"

// The flight path of a thrown object.
class Parabola {
public:
    void Init(Vec2 start, Vec2 end, float seconds) {
        m_start = start;
        m_startVelocity = BallisticMotion::LaunchVelocity(start, end, seconds, 1);
    }
    Vec2 GetPosition(float time) const {
        return m_start + m_startVelocity * time + Vec2{0, BallisticMotion::kGravity * time * time / 2};
    }

private:
    Vec2 m_start, m_startVelocity;
};
