#pragma once
#include "way_point.h"

class MapLayout;

// Draws the lanes of a map's gates from its roads, so that units walk where the road is painted.
class LaneMaker {
public:
    explicit LaneMaker(const MapLayout& map) : m_map(map) {}
    std::vector<Path> MakePaths() const;  // one for each road: the gates' numbers

private:
    std::vector<Vec2> MiddleLine(size_t road) const;
    const MapLayout& m_map;
};
