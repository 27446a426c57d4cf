#include "sleep_arrow.h"

#include "frame/effect_id_constants.h"
#include "units/effects/dynamic_effect.h"
#include "units/effects/effect_spawner.h"

REGISTER_COMPONENT(SleepArrow)

void SleepArrow::Strike(BaseUnit& victim) {
    Arrow::Strike(victim);
    if (victim.isDead) return;
    auto* sleep = EffectSpawner::GetEffect<DynamicEffect>(EffectIdConstants::SLEEP);
    sleep->SetData(sleepTime, &victim);
    sleep->Init();
}
