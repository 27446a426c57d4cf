#include "bram.h"

REGISTER_COMPONENT(Bram)

void Bram::Jump(const Vec3& place, float seconds) {
    if (isDead) return;
    CancelCombat();
    canAcquireTarget = false;
    const float time = std::max(seconds * 2 / 3 - 0.05f, 0.05f);
    BeginProtectedCast();
    Invoke<&Bram::EndJumpProtection>(time);
    canAttack = false;
    const float distance = Vec2(place - Position()).Length();
    movementModule->Move(place, distance / time, PathType::STRAIGHT, Bind<&Bram::HandleOnLand>(this));
    myState = HeroState::SKILL;
}

void Bram::HandleOnLand(const Vec3& place) {
    movementModule->SetRallyPoint(place);
    canAttack = canAcquireTarget = true;
}
