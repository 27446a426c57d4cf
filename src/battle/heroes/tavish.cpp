#include "tavish.h"

#include "base/random.h"

REGISTER_COMPONENT(Tavish)

void Tavish::StartMeleeAttack() {
    constexpr int kSwings = 3;
    m_attackIndex = Random::Range(0, kSwings) + (isEnraged ? kSwings : 0);
    SetAnimation("attack" + std::to_string(m_attackIndex));
}

void Tavish::StartRangedAttack() { SetAnimation("attack_range"); }
