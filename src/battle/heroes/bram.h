#pragma once
#include "base_hero.h"

// Bram. Leaps where his first skill sends him; in the air nothing stops him but a stun.
class Bram : public BaseHero {
public:
    void Jump(const Vec3& place, float seconds);
    void SetStun(float time) override;

private:
    void HandleOnJumpComplete(const Vec3& place);
    void LandControl() { RemoveImmuneToSkill(); }
    bool m_isJumping = false;
};
