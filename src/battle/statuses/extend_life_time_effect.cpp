#include "extend_life_time_effect.h"

#include "battle/units/base_unit.h"

REGISTER_COMPONENT(ExtendLifeTimeEffect)

float ExtendLifeTimeEffect::ClaimExtraTime() {
    if (!IsOnUnit()) return 0;
    Expire();
    return m_extraTime;
}
