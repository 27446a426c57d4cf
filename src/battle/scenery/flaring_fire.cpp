#include "flaring_fire.h"

#include "base/chance.h"
#include "picture/effect.h"

REGISTER_COMPONENT(FlaringFire)

void FlaringFire::Wait() { Invoke<&FlaringFire::Flare>(Chance::Range(timeRandomMin, timeRandomMax)); }

void FlaringFire::Flare() {
    if (!IsActive()) return;
    Effect::Show(effect, GetNode().Position(), size);
    Wait();
}
