#pragma once
#include "engine/engine.h"

// Stops game time during a cutscene, for example while the camera shows a boss. Each cutscene has its own TimeFreeze,
// and game time stops while any of them is frozen. The cutscene itself runs on DeltaTime and WaitSeconds, which
// continue during a freeze but stop while the player pauses the game.
class TimeFreeze {
public:
    void SetFrozen(bool isFrozen) {
        const int change = int(isFrozen) - int(std::exchange(m_isFrozen, isFrozen));
        World::Get().clock.pauseCount += change;
        s_freezeCount += change;
    }
    static float DeltaTime() {  // real seconds of this frame; 0 while the player pauses the game
        return World::Get().clock.pauseCount > s_freezeCount ? 0 : World::Get().clock.realDelta;
    }
    // For short texts in the scene. They also fade during a freeze, or they would hide a boss that speaks.
    static float TextDelta() {
        const Clock& clock = World::Get().clock;
        return clock.pauseCount > 0 ? DeltaTime() : clock.delta;
    }

    static auto WaitSeconds(float seconds) {  // co_await TimeFreeze::WaitSeconds(2)
        return Until([seconds]() mutable { return (seconds -= DeltaTime()) <= 0; });
    }

private:
    bool m_isFrozen = false;
    static inline int s_freezeCount = 0;
};
