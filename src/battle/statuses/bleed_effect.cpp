#include "bleed_effect.h"

#include "affect_stat_effect.h"
#include "battle/units/base_unit.h"

REGISTER_COMPONENT(BleedEffect)

void BleedEffect::SetBleedData(BaseUnit* unit, float damage, float time, BaseUnit* attacker, float reduceAttack) {
    SetData(unit, time);
    m_damage = damage;
    m_attacker = attacker;
    m_reduceAttack = reduceAttack;
}

void BleedEffect::Apply() {
    InvokeRepeating<&BleedEffect::Tick>(1, 1);
    target->onAttack.Add<&BleedEffect::OnAttack>(this);
    if (m_reduceAttack != 0 && duration > 0)
        AffectStatEffect::ChangeStat(*target, EFFECT_TYPE::ATTACK_DAMAGE, StatType::DAMAGE,
                                     {.fraction = -m_reduceAttack}, duration);
}

void BleedEffect::Revert() {
    CancelInvoke<&BleedEffect::Tick>();
    if (target) target->onAttack.Remove<&BleedEffect::OnAttack>(this);
}

void BleedEffect::OnAttack(const Hit&) {
    InvokeRepeating<&BleedEffect::Tick>(1, 1);
    Tick();
}

void BleedEffect::Tick() {
    if (BaseUnit* unit = target)
        unit->ReceiveAttack({m_damage, DamageType::DIRECT, AttackType::DAMAGE_OVER_TIME, m_attacker});
}
