#include "battle/units/base_unit.h"
#include "cleanse_effect.h"
#include "healing_effect.h"
#include "immortal_effect.h"

REGISTER_COMPONENT(AntiDebuffEffect)
REGISTER_COMPONENT(CleanseEffect)
REGISTER_COMPONENT(ImmortalEffect)
REGISTER_COMPONENT(HealingEffect)

void AntiDebuffEffect::HandleOnNewEffectAdded(Status& effect) {
    if (!effect.IsEffectBuff()) effect.isAcceptable = false;
    Status::HandleOnNewEffectAdded(effect);
}

void CleanseEffect::Apply() { target->RemoveAllEffectDebuff(); }

void ImmortalEffect::HandleOnNewEffectAdded(Status& effect) {
    if (effect.As<ImmortalEffect>() && m_until > World::Get().clock.now + effect.liveTime) effect.isAcceptable = false;
    else Status::HandleOnNewEffectAdded(effect);
}

void ImmortalEffect::Apply() {
    m_until = World::Get().clock.now + liveTime;
    if (liveTime > 0) target->isImmortal = true;
    else OnGetRemove();
}

void ImmortalEffect::Undo() {
    if (target) target->SetImmortal(false);
}

void HealingEffect::SetHealingData(BaseUnit* unit, float healPerSecond, float time) {
    SetData(time > 0 ? time + 0.5f : 0, unit);  // half a second for the last one to be felt
    m_heal = healPerSecond;
}

void HealingEffect::Tick() {
    BaseUnit* unit = target;
    if (unit && unit->health < unit->maxHealth) unit->Heal(m_heal);
}
