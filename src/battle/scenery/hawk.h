#pragma once
#include "picture/animator.h"

// Crosses the sky now and then, lowest over the place where it has been put.
class Hawk : public Component {
public:
    float timeFly = 7;
    int minTime = 18, maxTime = 40;  // seconds between two flights
    Vec2 way{13, 3};                 // from there to either end
    FIELDS(Component, timeFly, minTime, maxTime, way)

protected:
    void OnStart() override;

private:
    Routine Flying();
};
