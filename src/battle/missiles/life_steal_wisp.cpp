#include "life_steal_wisp.h"

REGISTER_COMPONENT(LifeStealWisp)

void LifeStealWisp::Init(float healing, int side, BaseUnit* attacker, const Vec3& destination) {
    constexpr float kFlightTime = 0.5f;
    damage = healing;
    shooter = attacker;
    Fly(destination, kFlightTime, side, side);
}

void LifeStealWisp::OnArrive() {
    ShowHit(GetNode().Position());
    if (shooter) shooter->Heal(damage);
    ReturnToPool();
}
