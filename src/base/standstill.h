#pragma once
#include "engine/engine.h"

// Holds game time still. What its owner shows meanwhile counts by `Delta`, which stands still, too, while somebody else
// holds the game: a player who pauses misses nothing of it.
class Standstill {
public:
    void Hold(bool isHeld) {
        int& pauses = World::Get().clock.pauses;
        if (std::exchange(m_isHeld, isHeld) != isHeld) m_pauses = pauses += isHeld ? 1 : -1;
    }
    float Delta() const {  // real seconds of this frame
        const Clock& clock = World::Get().clock;
        return clock.pauses > m_pauses ? 0 : clock.realDelta;
    }

private:
    bool m_isHeld = false;
    int m_pauses = 0;  // his own one among them
};
