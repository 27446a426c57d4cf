#pragma once
#include "engine/engine.h"

enum class LANE { MID, RIGHT, LEFT };
ENUM_NAMES(LANE, MID, RIGHT, LEFT)

// One lane from a gate to the exit. The depth of every point follows from its height on the map.
class Lane {
public:
    std::vector<Vec3> points;
    float length = 0;
    LANE side = LANE::MID;
    void AddPoint(Vec2 point);
    Vec3 PositionAt(float fraction) const;  // of the length, 0 to 1
};
using LaneRef = std::shared_ptr<const Lane>;  // the lanes end with their map, who walks there may live on

// The three lanes of a gate, by their numbers.
class GateLanes {
public:
    GateLanes();
    std::array<std::shared_ptr<Lane>, 3> lanes;
};
