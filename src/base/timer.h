#pragma once
#include "engine/engine.h"

// Raises an event every second, even while a battle is paused.
class Timer : public Component {
public:
    static inline Event<> SecondPassed;
    static inline Event<> Resumed;  // the device slept for more than a minute between two frames

protected:
    void OnUpdate() override;

private:
    double m_next = 0;
    int64_t m_time = 0;  // of the last frame, by GameClock
};
