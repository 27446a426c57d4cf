#pragma once
#include "base/random.h"
#include "engine/vec.h"

// A minion's random position near the rally point that several minions share.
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
