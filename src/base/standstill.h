#pragma once
#include "engine/engine.h"

// Holds game time still. What its owner shows meanwhile counts by `Delta`, which stands still, too, while somebody else
// than a Standstill holds the game: a player who pauses misses nothing of it.
class Standstill {
public:
    void Hold(bool isHeld) {
        const int change = int(isHeld) - int(std::exchange(m_isHeld, isHeld));
        World::Get().clock.pauses += change;
        s_held += change;
    }
    static float Delta() {  // real seconds of this frame
        return World::Get().clock.pauses > s_held ? 0 : World::Get().clock.realDelta;
    }

    static auto Moment(float seconds) {  // co_await Standstill::Moment(2)
        return Until([seconds]() mutable { return (seconds -= Delta()) <= 0; });
    }

private:
    bool m_isHeld = false;
    static inline int s_held = 0;
};
