#include "fire_ball.h"

REGISTER_COMPONENT(FireBall)

void FireBall::Init(float newDamage, float flightTime, BaseUnit* attacker, BaseUnit* victim, bool isLarge) {
    if (!victim) return ReturnToPool();
    damage = newDamage;
    shooter = attacker;
    target = victim;
    Throw(PredictHitPoint(*victim, flightTime), flightTime);
    ShowPicture(isLarge ? kLargeSize : 1, Velocity());
}

void FireBall::OnLand() {
    if (!target) ShowHit(GetNode().Position());
    else {
        ShowHit(*target);
        AttackAsShooter(*target, {damage, DamageType::MAGIC, AttackType::RANGED});
    }
    ReturnToPool();
}
