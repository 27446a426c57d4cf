#include "life_steal_wisp.h"

REGISTER_COMPONENT(LifeStealWisp)

void LifeStealWisp::Init(float healing, int side, BaseUnit* attacker, const Vec3& destination) {
    constexpr float kFlightTime = 0.5f;
    damage = healing;
    shooter = attacker;
    m_showsHit = side > 0;  // both wisps of a pair arrive at the same time
    Fly(destination, kFlightTime, side, side);
}

void LifeStealWisp::OnArrive() {
    if (m_showsHit) ShowHit(GetNode().Position());
    if (shooter) shooter->Heal(damage);
    ReturnToPool();
}
