#include "light_ball.h"

REGISTER_COMPONENT(LightBall)

void LightBall::Init(float amount, int side, BaseUnit* by, BaseUnit* at, bool isMarked) {
    if (!at) return ReturnToPool();
    damage = amount;
    shooter = by;
    target = at;
    const float seconds = std::min(Vec2(at->Position() - GetNode().Position()).Length() / speed, 1.f);
    Fly(at->FutureEffectPoint(seconds), seconds, side, -side);
    if (constexpr float kMarked = 1.35f; isMarked) ShowPicture(kMarked);
}

void LightBall::OnArrive() {
    ShowHit(GetNode().Position());
    if (target) AttackAsShooter(*target, {damage, DamageType::MAGIC, AttackType::RANGED});
    ReturnToPool();
}
