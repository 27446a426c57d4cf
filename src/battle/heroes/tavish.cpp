#include "tavish.h"

#include "base/chance.h"

REGISTER_COMPONENT(Tavish)

void Tavish::StartMeleeAttack() {
    constexpr int kSwings = 3;
    m_swing = Chance::Range(0, kSwings) + (isRage ? kSwings : 0);
    SetTriggerAnim("attack" + std::to_string(m_swing));
}

void Tavish::StartRangeAttack() { SetTriggerAnim("attack_range"); }
