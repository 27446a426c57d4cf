#include "timer.h"

REGISTER_COMPONENT(Timer)

void Timer::OnUpdate() {
    const double now = World::Get().clock.realNow;
    if (now < m_next) return;
    if (m_next > 0) Second.RaiseGuarded();
    m_next = now + 1;  // after a long frame one tick is enough
}
