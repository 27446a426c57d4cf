#pragma once
#include "engine/vec.h"

// A tower with somebody to send to a place that the player taps. The display subscribes both operations when it asks
// for the place; HandleOnRallyCancel takes them off the battle's events again.
class HasUnitTower {
public:
    virtual void HandleOnRallyDone(const Engine::Vec3& point, bool isSuccess) = 0;
    virtual void HandleOnRallyCancel() = 0;

protected:
    ~HasUnitTower() = default;
};
