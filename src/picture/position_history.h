#pragma once
#include "engine/engine.h"

#include <algorithm>
#include <array>

// The positions of a moving object during about the last second.
class PositionHistory {
public:
    void Clear() { m_count = 0; }
    void Add(float time, Vec2 place) {
        // Replaces the newest position until it is kStep after the previous one, so that the buffer covers more than
        // a second.
        if (m_count > 1 && Last(1).time - Last(2).time < kStep) --m_count;
        m_positions[m_count++ % kSize] = {time, place};
    }
    Vec2 At(float time) const {
        const size_t known = std::min(m_count, kSize);
        if (!known) return {};
        size_t back = 1;
        while (back < known && Last(back).time > time) ++back;
        const TimedPosition& before = Last(back);
        if (back == 1 || before.time > time) return before.at;
        const TimedPosition& after = Last(back - 1);
        return before.at + (after.at - before.at) * ((time - before.time) / std::max(after.time - before.time, 1e-4f));
    }
    bool IsEmpty() const { return m_count == 0; }

private:
    static constexpr size_t kSize = 40;
    static constexpr float kStep = 0.03f;
    struct TimedPosition {
        float time;
        Vec2 at;
    };
    const TimedPosition& Last(size_t back) const { return m_positions[(m_count - back) % kSize]; }
    std::array<TimedPosition, kSize> m_positions;
    size_t m_count = 0;
};
