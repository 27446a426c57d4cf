#include "flaring_fire.h"

#include "base/random.h"
#include "picture/effect.h"

REGISTER_COMPONENT(FlaringFire)

void FlaringFire::ScheduleFlare() { Invoke<&FlaringFire::Flare>(Random::Range(minPause, maxPause)); }

void FlaringFire::Flare() {
    if (!IsActive()) return;
    Effect::Show(effect, GetNode().Position(), size);
    ScheduleFlare();
}
