#pragma once
#include "engine/vec.h"

// A soldier's post: the place where his troop gathers, and his own place in the triangle around it.
class SoldierRallyModule {
public:
    static constexpr Engine::Vec3 FIRST_DIFF{-0.433f, 0.25f, 0.025f}, SECOND_DIFF{0.433f, 0.25f, 0.025f},
        THIRD_DIFF{0, -0.3f, -0.03f};
    int id = 0;  // of his place; any but 0 to 2 is the middle
    Engine::Vec3 rallyPoint;

    void Rally(const Engine::Vec3& point) { rallyPoint = point + Offset(); }

private:
    Engine::Vec3 Offset() const {
        return id == 0 ? FIRST_DIFF : id == 1 ? SECOND_DIFF : id == 2 ? THIRD_DIFF : Engine::Vec3();
    }
};
