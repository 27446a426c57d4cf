#include "healing_effect.h"

#include "battle/units/base_unit.h"

REGISTER_COMPONENT(HealingEffect)

void HealingEffect::SetHealingData(BaseUnit* unit, float healPerSecond, float time) {
    SetData(unit, time > 0 ? time + 0.5f : 0);  // half a second longer, for the last tick
    m_heal = healPerSecond;
}

void HealingEffect::Tick() {
    BaseUnit* unit = target;
    if (!unit || unit->health >= unit->maxHealth) return;
    if (!Picture()) ShowPictureOnUnit();  // the picture of a longer heal loops
    unit->Heal(m_heal);
}
