#pragma once
#include "engine/vec.h"

// A soldier's post: a corner of the triangle around the troop's rally point.
class SoldierRallyModule {
public:
    static constexpr Engine::Vec3 FIRST_OFFSET{-0.433f, 0.25f, 0.025f}, SECOND_OFFSET{0.433f, 0.25f, 0.025f},
        THIRD_OFFSET{0, -0.3f, -0.03f};
    int index = 0;  // of the corner; values other than 0 to 2 mean the centre
    Engine::Vec3 post;

    void Rally(const Engine::Vec3& point) { post = point + Offset(); }

private:
    Engine::Vec3 Offset() const {
        return index == 0 ? FIRST_OFFSET : index == 1 ? SECOND_OFFSET : index == 2 ? THIRD_OFFSET : Engine::Vec3();
    }
};
