#pragma once
#include "picture/animator.h"

// Crosses the sky now and then, lowest over the place where it has been put.
class Hawk : public Component {
public:
    float flightTime = 7;
    int minPause = 18, maxPause = 40;  // seconds between two flights
    Vec2 flightOffset{13, 3};          // from there to either end
    FIELDS(Component, flightTime, minPause, maxPause, flightOffset)

protected:
    void OnStart() override;

private:
    Routine Flying();
};
