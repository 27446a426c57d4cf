#pragma once
#include "engine/engine.h"

enum class LANE { MID, RIGHT, LEFT };
ENUM_NAMES(LANE, MID, RIGHT, LEFT)

// A path from a gate to the exit. The z of its points is their depth, as in GroundPosition.
class Lane {
public:
    std::vector<Vec3> points;
    float length = 0;
    LANE side = LANE::MID;
    void AddPoint(Vec2 point);
    Vec3 PositionAt(float fraction) const;  // fraction of the length, 0 to 1
};
using LaneRef = std::shared_ptr<const Lane>;  // shared, since units may outlive the map

// The three lanes of a gate, indexed by LANE.
class GateLanes {
public:
    GateLanes();
    std::array<std::shared_ptr<Lane>, 3> lanes;
};
