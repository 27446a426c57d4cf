#pragma once
#include "engine/vec.h"

// A tower whose units gather at a rally point that the player chooses. `isAllowed` is false for a position where units
// cannot gather; the tower may then choose another one nearby.
class RallyPointOwner {
public:
    virtual void HandleOnRallyPointChosen(const Engine::Vec3& point, bool isAllowed) = 0;

protected:
    ~RallyPointOwner() = default;
};
