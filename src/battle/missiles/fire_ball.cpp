#include "fire_ball.h"

REGISTER_COMPONENT(FireBall)

void FireBall::Init(float amount, float timeFly, BaseUnit* by, BaseUnit* at, bool isMarked) {
    if (!at) return ReturnToPool();
    damage = amount;
    shooter = by;
    target = at;
    Throw(PredictHitPoint(*at, timeFly), timeFly);
    constexpr float kMarked = 1.35f;
    ShowPicture(isMarked ? kMarked : 1);
}

void FireBall::OnLand() {
    if (!target) ShowHit(GetNode().Position());
    else {
        ShowHit(*target);
        AttackAsShooter(*target, {damage, DamageType::MAGIC, AttackType::RANGED});
    }
    ReturnToPool();
}
