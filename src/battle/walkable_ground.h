#pragma once
#include "engine/engine.h"

class MapLayout;

// Where on a map one may walk: roads, and all that is neither water, rock, wood nor a tower's place,
// if a way leads there from a road: no islands.
class WalkableGround {
public:
    explicit WalkableGround(const MapLayout& map);
    bool IsWalkable(Vec2 place) const;
    // The corners of a short way, without its start; none when the goal cannot be reached.
    std::vector<Vec2> FindPath(Vec2 from, Vec2 to) const;

private:
    static constexpr float kCell = 0.2f;
    void RemoveUnreachable(const MapLayout& map);
    template<class Visitor>
    void ForNeighbours(int cell, Visitor visit) const;  // the free ones, and whether they lie across a corner
    int CellAt(Vec2 place) const;                       // or -1
    Vec2 CellCentre(int cell) const;
    int NearestWalkableCell(Vec2 place) const;
    bool IsDirectPathFree(Vec2 from, Vec2 to) const;  // without anything in between
    Vec2 m_origin;
    int m_width = 0, m_height = 0;
    std::vector<bool> m_isWalkable;
};
