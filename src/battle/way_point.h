#pragma once
#include "engine/engine.h"

enum class LANE { MID, RIGHT, LEFT };
ENUM_NAMES(LANE, MID, RIGHT, LEFT)

// One lane from a gate to the exit. The depth of every point follows from its height on the map.
class WayPoint {
public:
    std::vector<Vec3> points;
    float length = 0;
    LANE myLane = LANE::MID;
    void AddPoint(Vec2 point);
    Vec3 GetPositionByPercent(float percent) const;  // of the length, 0 to 1
};
using WayPointRef = std::shared_ptr<const WayPoint>;  // the lanes end with their map, who walks there may live on

// The three lanes of a gate, by their numbers.
class Path {
public:
    Path();
    std::array<std::shared_ptr<WayPoint>, 3> wayPoint;
};
