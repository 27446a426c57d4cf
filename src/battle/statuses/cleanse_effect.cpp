#include "cleanse_effect.h"

#include "battle/units/base_unit.h"

REGISTER_COMPONENT(CleanseEffect)

void CleanseEffect::Apply() { target->RemoveDebuffs(); }
