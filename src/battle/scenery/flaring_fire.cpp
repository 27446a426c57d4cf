#include "flaring_fire.h"

#include "base/random.h"
#include "picture/effect.h"

REGISTER_COMPONENT(FlaringFire)

void FlaringFire::OnEnable() {
    if (maxPause <= 0 || minPause > maxPause)
        return LogError("FlaringFire: maxPause must be above 0, and not below minPause");
    ScheduleFlare();
}

void FlaringFire::ScheduleFlare() { Invoke<&FlaringFire::Flare>(Random::Range(minPause, maxPause)); }

void FlaringFire::Flare() {
    if (!IsActive()) return;
    Effect::Show(effect, GetNode().Position(), size);
    ScheduleFlare();
}
