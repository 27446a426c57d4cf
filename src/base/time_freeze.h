#pragma once
#include "engine/engine.h"

// Holds game time still. What its owner shows meanwhile counts by `Delta`, which stands still, too, while somebody else
// than a Standstill holds the game: a player who pauses misses nothing of it.
class TimeFreeze {
public:
    void SetFrozen(bool isFrozen) {
        const int change = int(isFrozen) - int(std::exchange(m_isFrozen, isFrozen));
        World::Get().clock.pauseCount += change;
        s_freezeCount += change;
    }
    static float DeltaTime() {  // real seconds of this frame
        return World::Get().clock.pauseCount > s_freezeCount ? 0 : World::Get().clock.realDelta;
    }

    static auto WaitSeconds(float seconds) {  // co_await Standstill::Moment(2)
        return Until([seconds]() mutable { return (seconds -= DeltaTime()) <= 0; });
    }

private:
    bool m_isFrozen = false;
    static inline int s_freezeCount = 0;
};
