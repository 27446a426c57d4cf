#pragma once
#include "base/random.h"
#include "engine/vec.h"

// The own place of one of many who gather at the same point.
class MinionRallyModule {
public:
    Engine::Vec3 rallyPoint, offset;

    void Init() {
        constexpr float kSpread = 0.5f;
        offset.x = Random::Range(-kSpread, kSpread);
        offset.y = Random::Range(-kSpread, kSpread);
        offset.z = offset.y / 10;
    }
    void Rally(const Engine::Vec3& point) { rallyPoint = point + offset; }
};
