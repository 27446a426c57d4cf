#pragma once
#include "battle/ground_position.h"
#include "engine/vec.h"

// The rally point of a tower's units.
class TowerRallyModule {
public:
    static constexpr Engine::Vec3 kSpawnOffset{0, -0.2f, 0};  // where new soldiers appear, relative to the tower
    Engine::Vec3 rallyPoint;
    bool hasRallyPoint = false;

    void Rally(const Engine::Vec3& point) { CopyRallyPoint(GroundPosition(point)); }
    void CopyRallyPoint(const Engine::Vec3& point) {  // for a position that is already on the ground
        rallyPoint = point;
        hasRallyPoint = true;
    }
    void Reset() { hasRallyPoint = false; }
};
