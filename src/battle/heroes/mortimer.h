#pragma once
#include "base_hero.h"

// The hero Mortimer. Move orders wait until the clip of the current skill has ended.
class Mortimer : public BaseHero {
public:
    void Attack() override;
    void Move(const Vec3& position, PathType type) override;

private:
    Routine MovingAfterSpell(Vec3 position, PathType type);
    RoutineRef m_delayedMove;
};
