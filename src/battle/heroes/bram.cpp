#include "bram.h"

REGISTER_COMPONENT(Bram)

void Bram::Jump(const Vec3& place, float seconds) {
    if (isDead) return;
    OnCancelCombat();
    canListenAttack = false;
    const float time = std::max(seconds * 2 / 3 - 0.05f, 0.05f);
    ImmuneToSkill();
    Invoke<&Bram::LandControl>(time);
    canAttack = false;
    const float way = Vec2(place - Position()).Length();
    movementModule->Move(place, way / time, HeroMoveType::STRAIGHT, Bind<&Bram::HandleOnJumpComplete>(this));
    myState = HeroState::SKILL;
}

void Bram::HandleOnJumpComplete(const Vec3& place) {
    movementModule->SetRallyPoint(place);
    canAttack = canListenAttack = true;
}
