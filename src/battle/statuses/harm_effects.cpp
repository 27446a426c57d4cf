#include "affect_stat_effect.h"
#include "battle/effects/effect_spawner.h"
#include "battle/units/base_unit.h"
#include "bleed_effect.h"
#include "death_mark_effect.h"
#include "design/maps/map_tables.h"
#include "ids/effect_id.h"
#include "sable_mark_effect.h"
#include "stack_mark_effect.h"

REGISTER_COMPONENT(PoisonEffect)
REGISTER_COMPONENT(BleedEffect)
REGISTER_COMPONENT(DeathMarkEffect)
REGISTER_COMPONENT(SableMarkEffect)
REGISTER_COMPONENT(StackMarkEffect)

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

void DeathMarkEffect::SetDeathMarkData(float damage, DamageType type, int maxStack) {
    m_damage = damage;
    m_type = type;
    m_maxStack = maxStack;
    m_stack = 0;
}

void DeathMarkEffect::HandleOnNewEffectAdded(StatusEffect& effect) {
    if (effect.id != id) return;
    effect.isAccepted = false;
    AddStack();
}

void DeathMarkEffect::AddStack() {
    if (!IsOnUnit()) return;
    ++m_stack;
    if (m_stack < m_maxStack) return;
    BaseUnit* unit = target;
    unit->ReceiveAttack({m_damage, m_type, AttackType::MELEE});
    onBurst.Raise(unit);
    Expire();
}

void DeathMarkEffect::PoolReset() {
    StatusEffect::PoolReset();
    onBurst.Clear();
}

void SableMarkEffect::SetSableMarkData(BaseUnit* unit, float poisonDamage, float damageBonus, float time) {
    SetData(unit, time);
    m_poisonDamage = poisonDamage;
    m_damageBonus = damageBonus;
}

void SableMarkEffect::Apply() {
    const auto stats = Tables::poison[0];
    auto* poison = EffectSpawner::GetEffect<PoisonEffect>(EffectId::POISON);
    poison->SetPoisonData(target, m_poisonDamage, duration, nullptr, stats ? stats->moveSpeedReduction : 0,
                          stats ? stats->attackSpeedReduction : 0);
    m_poison = poison;
    poison->Init();
    target->ChangeDamageTaken(this, m_damageBonus, DamageChangeType::ANY);
}

void SableMarkEffect::Revert() {
    if (m_poison && m_poison->target == target) m_poison->Remove();
    if (!target) return;
    target->ChangeDamageTaken(this, 0, DamageChangeType::ANY);
    onExpire.Raise(target);
}

void SableMarkEffect::PoolReset() {
    StatusEffect::PoolReset();
    onExpire.Clear();
}

void StackMarkEffect::SetStackMarkData(int current, int max) {
    m_current = current;
    m_max = max;
}

void StackMarkEffect::AddStack() {
    ++m_current;
    onIncreaseStack.Raise(this);
}

void StackMarkEffect::SetRemainingTime(float time) {
    duration = time;
    StartDuration(time);
}

void StackMarkEffect::SetAlpha(float alpha) {
    if (m_picture) m_picture->opacity = alpha;
}

void StackMarkEffect::PoolReset() {
    StatusEffect::PoolReset();
    onIncreaseStack.Clear();
}
