#pragma once
#include "base/chance.h"
#include "engine/vec.h"

// The own place of one of many who gather at the same point.
class MinionRallyModule {
public:
    Engine::Vec3 rallyPoint, diff;

    void Init() {
        constexpr float kSpread = 0.5f;
        diff.x = Chance::Range(-kSpread, kSpread);
        diff.y = Chance::Range(-kSpread, kSpread);
        diff.z = diff.y / 10;
    }
    void Rally(const Engine::Vec3& point) { rallyPoint = point + diff; }
};
