#include "flaring_fire.h"

#include "base/random.h"
#include "picture/effect.h"

REGISTER_COMPONENT(FlaringFire)

void FlaringFire::ScheduleFlare() {
    constexpr float kShortest = 0.1f;  // a call after 0 seconds runs at once, and would schedule itself for ever
    Invoke<&FlaringFire::Flare>(std::max(Random::Range(minPause, maxPause), kShortest));
}

void FlaringFire::Flare() {
    if (!IsActive()) return;
    Effect::Show(effect, GetNode().Position(), size);
    ScheduleFlare();
}
