#include "light_ball.h"

REGISTER_COMPONENT(LightBall)

void LightBall::Init(float newDamage, int side, BaseUnit* attacker, BaseUnit* victim, bool isLarge) {
    if (!victim) return ReturnToPool();
    damage = newDamage;
    shooter = attacker;
    target = victim;
    const float seconds = std::min(Vec2(victim->Position() - GetNode().Position()).Length() / speed, 1.f);
    Fly(victim->FutureEffectPoint(seconds), seconds, side, -side);
    if (isLarge) ShowPicture(kLargeSize);
}

void LightBall::OnArrive() {
    if (damage > 0) ShowHit(GetNode().Position());  // both balls arrive at the same time
    if (target) AttackAsShooter(*target, {damage, DamageType::MAGIC, AttackType::RANGED});
    ReturnToPool();
}
