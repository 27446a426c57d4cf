#include "timer.h"

#include "game_clock.h"

REGISTER_COMPONENT(Timer)

void Timer::OnUpdate() {
    constexpr int64_t kMinSleepSeconds = 60;
    const int64_t time = GameClock::Instance().NowInSeconds(), last = std::exchange(m_time, time);
    if (last > 0 && time > last + kMinSleepSeconds) Resumed.RaiseGuarded();
    const double now = World::Get().clock.realNow;
    if (now < m_next) return;
    if (m_next > 0) SecondPassed.RaiseGuarded();
    m_next = now + 1;  // one event is enough after a long frame
}
