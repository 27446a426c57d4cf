#pragma once
#include "rally_point_owner.h"

// A tower with two rally points, for different units or skills.
class TwoRallyPointOwner : public RallyPointOwner {
public:
    virtual void HandleOnSecondRallyPointChosen(const Engine::Vec3& point, bool isAllowed) = 0;

protected:
    ~TwoRallyPointOwner() = default;
};
