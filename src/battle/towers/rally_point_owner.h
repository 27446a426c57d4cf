#pragma once
#include "engine/vec.h"

// A tower with somebody to send to a place that the player taps. Where nobody may gather (no success), it may propose
// another place near by.
class RallyPointOwner {
public:
    virtual void HandleOnRallyPointChosen(const Engine::Vec3& point, bool isSuccess) = 0;

protected:
    ~RallyPointOwner() = default;
};
