#include "flaring_fire.h"

#include "base/random_utils.h"
#include "picture/effect.h"

REGISTER_COMPONENT(FlaringFire)

void FlaringFire::Wait() { Invoke<&FlaringFire::Flare>(RandomUtils::Range(timeRandomMin, timeRandomMax)); }

void FlaringFire::Flare() {
    if (!IsActive()) return;
    Effect::Show(effect, GetNode().Position(), size);
    Wait();
}
