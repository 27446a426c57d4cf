#pragma once
#include "picture/animator.h"

// A hawk that crosses the sky now and then, lowest where the map places it.
class Hawk : public Component {
public:
    float flightTime = 7;
    int minPause = 18, maxPause = 40;  // seconds between two flights
    Vec2 flightOffset{13, 3};          // from the lowest point to either end
    FIELDS(Component, flightTime, minPause, maxPause, flightOffset)

protected:
    void OnStart() override;

private:
    Routine Flying();
};
