#pragma once
#include "engine/engine.h"

// Tells the game once a second that time has passed, also while a battle is paused.
class Timer : public Component {
public:
    static inline Event<> SecondPassed;
    static inline Event<> Resumed;  // minutes or weeks lie between two frames, in which nothing here has counted on

protected:
    void OnUpdate() override;

private:
    double m_next = 0;
    int64_t m_time = 0;  // of the last frame, by GameClock
};
