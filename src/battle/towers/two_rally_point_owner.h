#pragma once
#include "rally_point_owner.h"

// A tower that sends two parties, each to a place of its own.
class TwoRallyPointOwner : public RallyPointOwner {
public:
    virtual void HandleOnSecondRallyPointChosen(const Engine::Vec3& point, bool isSuccess) = 0;

protected:
    ~TwoRallyPointOwner() = default;
};
