#include "battle/units/base_unit.h"
#include "cleanse_effect.h"
#include "healing_effect.h"
#include "immortal_effect.h"

REGISTER_COMPONENT(AntiDebuffEffect)
REGISTER_COMPONENT(CleanseEffect)
REGISTER_COMPONENT(ImmortalEffect)
REGISTER_COMPONENT(HealingEffect)

void AntiDebuffEffect::HandleOnNewEffectAdded(StatusEffect& effect) {
    if (!effect.IsBuff()) effect.isAccepted = false;
    StatusEffect::HandleOnNewEffectAdded(effect);
}

void CleanseEffect::Apply() { target->RemoveDebuffs(); }

void ImmortalEffect::HandleOnNewEffectAdded(StatusEffect& effect) {
    if (effect.As<ImmortalEffect>() && m_endTime > World::Get().clock.now + effect.duration) effect.isAccepted = false;
    else StatusEffect::HandleOnNewEffectAdded(effect);
}

void ImmortalEffect::Apply() {
    m_endTime = World::Get().clock.now + duration;
    if (duration > 0) target->isImmortal = true;
    else Remove();
}

void ImmortalEffect::Revert() {
    if (target) target->SetImmortal(false);
}

void HealingEffect::SetHealingData(BaseUnit* unit, float healPerSecond, float time) {
    SetData(unit, time > 0 ? time + 0.5f : 0);  // half a second longer, for the last tick
    m_heal = healPerSecond;
}

void HealingEffect::Tick() {
    BaseUnit* unit = target;
    if (unit && unit->health < unit->maxHealth) unit->Heal(m_heal);
}
