#pragma once
#include "base/random.h"
#include "engine/vec.h"

// A minion's position: at a random offset from the tower's rally point, so that the minions stand apart.
class MinionRallyModule {
public:
    Engine::Vec3 post, offset;

    void ChooseOffset() {
        constexpr float kSpread = 0.5f;
        offset.x = Random::Range(-kSpread, kSpread);
        offset.y = Random::Range(-kSpread, kSpread);
        offset.z = offset.y / 10;
    }
    void Rally(const Engine::Vec3& point) { post = point + offset; }
};
