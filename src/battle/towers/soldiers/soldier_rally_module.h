#pragma once
#include "engine/vec.h"

#include <iterator>

// A soldier's post: a corner of the triangle around the troop's rally point, or its middle.
class SoldierRallyModule {
public:
    int index = 0;  // of the corner, 0 to 2; other values: the middle
    Engine::Vec3 post;

    void Rally(const Engine::Vec3& point) {
        static constexpr Engine::Vec3 kCorners[] = {
            {-0.433f, 0.25f, 0.025f}, {0.433f, 0.25f, 0.025f}, {0, -0.3f, -0.03f}};
        post = size_t(index) < std::size(kCorners) ? point + kCorners[index] : point;
    }
};
