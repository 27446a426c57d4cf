#pragma once
#include "base/random.h"
#include "battle/ground_position.h"

// A minion's position: at a random offset from the tower's rally point, so that the minions stand apart. If that is in
// water or out of view, the nearest place where the minion can stand.
class MinionRallyModule {
public:
    Engine::Vec3 post;
    Engine::Vec2 offset;

    void ChooseOffset() {
        constexpr float kSpread = 0.5f;
        offset.x = Random::Range(-kSpread, kSpread);
        offset.y = Random::Range(-kSpread, kSpread);
    }
    void Rally(const Engine::Vec3& point) { post = GroundBeside(point, offset); }
};
