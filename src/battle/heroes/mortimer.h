#pragma once
#include "base_hero.h"

// Mortimer. Finishes what he has begun: an order to go waits until his spell's last gesture.
class Mortimer : public BaseHero {
public:
    void Attack() override;
    void Move(const Vec3& position, PathType type) override;

private:
    Routine MovingAfterSpell(Vec3 position, PathType type);
    RoutineRef m_delayedMove;
};
