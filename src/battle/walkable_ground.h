#pragma once
#include "engine/engine.h"

class MapLayout;

// The walkable ground of a map, as a grid: roads, and open land that is connected to a road.
class WalkableGround {
public:
    explicit WalkableGround(const MapLayout& map);
    bool IsWalkable(Vec2 place) const;
    // Returns the corners of a short path, without its start. Empty if the goal cannot be reached.
    std::vector<Vec2> FindPath(Vec2 from, Vec2 to) const;

private:
    static constexpr float kCell = 0.2f;  // scene units
    void RemoveUnreachable(const MapLayout& map);
    template<class Visitor>
    void ForNeighbours(int cell, Visitor visit) const;  // calls visit(cell, isDiagonal) for walkable neighbours
    int CellAt(Vec2 place) const;                       // -1 outside the map
    Vec2 CellCentre(int cell) const;
    int NearestWalkableCell(Vec2 place) const;
    bool IsDirectPathFree(Vec2 from, Vec2 to) const;
    Vec2 m_origin;
    int m_width = 0, m_height = 0;
    std::vector<bool> m_isWalkable;
};
