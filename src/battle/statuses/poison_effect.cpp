#include "poison_effect.h"

#include "affect_stat_effect.h"
#include "battle/units/base_unit.h"

REGISTER_COMPONENT(PoisonEffect)

constexpr float kFirstTick = 0.5f;

void PoisonEffect::SetPoisonData(BaseUnit* unit, float damagePerSecond, float time, BaseUnit* attacker,
                                 float reduceMoveSpeed, float reduceAttackSpeed) {
    SetData(unit, time);
    m_damage = damagePerSecond;
    m_attacker = attacker;
    m_reduceMove = reduceMoveSpeed;
    m_reduceAttack = reduceAttackSpeed;
}

void PoisonEffect::Apply() { InvokeRepeating<&PoisonEffect::Tick>(kFirstTick, 1); }

// Restarting the poison restarts the slowdown, too.
void PoisonEffect::StartDuration(float time) {
    HarmEffect::StartDuration(time);
    if (time <= 0 || !IsOnUnit()) return;
    if (m_reduceMove != 0)
        AffectStatEffect::ChangeStat(*target, EFFECT_TYPE::MOVE_SPEED, StatType::MOVE_SPEED,
                                     {.fraction = -m_reduceMove}, time);
    if (m_reduceAttack != 0)
        AffectStatEffect::ChangeStat(*target, EFFECT_TYPE::REDUCE_ATTACK_SPEED, StatType::ATTACK_SPEED,
                                     {.fraction = -m_reduceAttack}, time);
}

void PoisonEffect::Tick() {
    if (BaseUnit* unit = target)
        unit->ReceiveAttack({m_damage, DamageType::DIRECT, AttackType::DAMAGE_OVER_TIME, m_attacker});
}

// Half a second longer, so that the last tick still happens.
float PoisonEffect::ActualDuration(float time) const {
    const bool isHalved = target && target->IsType(UnitType::BOSS) && myType != EFFECT_TYPE::BUFF;
    return (isHalved ? time / 2 : time) + kFirstTick;
}

float PoisonEffect::Severity() const { return m_damage * float(EndTime() - World::Get().clock.now); }
