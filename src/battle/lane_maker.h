#pragma once
#include "lane.h"

class MapLayout;

// Computes the lanes of a map's gates from its roads, so that units walk where the road is painted.
class LaneMaker {
public:
    explicit LaneMaker(const MapLayout& map) : m_map(map) {}
    std::vector<GateLanes> MakeLanes() const;  // one for each road; the index is the gate's number
    static float DistanceToSegment(Vec2 point, Vec2 from, Vec2 to);

private:
    std::vector<Vec2> MiddleLine(size_t road) const;
    const MapLayout& m_map;
};
