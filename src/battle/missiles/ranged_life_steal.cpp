#include "ranged_life_steal.h"

REGISTER_COMPONENT(RangedLifeSteal)

void RangedLifeSteal::Init(float amount, int side, BaseUnit* by, const Vec3& destination) {
    constexpr float kFlight = 0.5f;
    damage = amount;
    shooter = by;
    Fly(destination, kFlight, side, side);
}

void RangedLifeSteal::OnArrive() {
    ShowHit(GetNode().Position());
    if (shooter) shooter->Heal(damage);
    ReturnToPool();
}
