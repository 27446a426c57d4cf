#pragma once
#include "battle/ground_position.h"
#include "engine/vec.h"

// Where those who belong to a tower gather.
class TowerRallyModule {
public:
    static constexpr Engine::Vec3 DEFAULT_SPAWN_POINT{0, -0.2f, 0};  // of newcomers, from the tower
    Engine::Vec3 rallyPoint;
    bool hasRallyPoint = false;  // there is one

    void Rally(const Engine::Vec3& point) { CopyRallyPoint(GroundPosition(point)); }
    void CopyRallyPoint(const Engine::Vec3& point) {  // as the tower before had it
        rallyPoint = point;
        hasRallyPoint = true;
    }
    void Reset() { hasRallyPoint = false; }
};
