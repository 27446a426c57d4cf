#include "golem_haste_effect.h"

#include "battle/effects/effect_spawner.h"
#include "battle/units/base_unit.h"
#include "design/upgrades/purple_upgrade_data.h"
#include "ids/effect_id.h"

REGISTER_COMPONENT(GolemHasteEffect)

void GolemHasteEffect::SetHasteData(BaseUnit* unit, int stack, float attackSpeedBonus, float time) {
    m_stack = stack;
    m_attackSpeedBonus = attackSpeedBonus;
    SetData(unit, time);
}

void GolemHasteEffect::AddStack(BaseUnit& golem, const UpgradeGolemPurpleData& upgrade) {
    constexpr int kId = EffectId::GOLEM_INCREASE_ATTACK_SPEED;
    const StatusEffect* current = golem.FindEffect(kId);
    const auto* previous = current ? current->As<GolemHasteEffect>() : nullptr;
    const int stack = previous ? std::min(previous->Stack(), int(upgrade.attackSpeedStack) - 1) + 1 : 1;
    auto* effect = EffectSpawner::GetEffect<GolemHasteEffect>(kId);
    effect->SetHasteData(&golem, stack, upgrade.attackSpeedFraction * float(stack), upgrade.attackSpeedTime);
    effect->Init();
}

void GolemHasteEffect::Apply() { target->ChangeAttackInterval(this, 1 / (1 + m_attackSpeedBonus)); }
void GolemHasteEffect::Revert() {
    if (target) target->ChangeAttackInterval(this, 1);
}
