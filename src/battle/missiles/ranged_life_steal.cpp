#include "ranged_life_steal.h"

REGISTER_COMPONENT(RangedLifeSteal)

void RangedLifeSteal::Init(float healing, int side, BaseUnit* attacker, const Vec3& destination) {
    constexpr float kFlightTime = 0.5f;
    damage = healing;
    shooter = attacker;
    Fly(destination, kFlightTime, side, side);
}

void RangedLifeSteal::OnArrive() {
    ShowHit(GetNode().Position());
    if (shooter) shooter->Heal(damage);
    ReturnToPool();
}
