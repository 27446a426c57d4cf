#pragma once
#include "has_unit_tower.h"

// A tower that sends two parties, each to a place of its own.
class HasSecondUnitTower : public HasUnitTower {
public:
    virtual void HandleOnRally2Done(const Engine::Vec3& point, bool isSuccess) = 0;
    virtual void HandleOnRally2Cancel() = 0;

protected:
    ~HasSecondUnitTower() = default;
};
