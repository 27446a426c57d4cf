#include "affect_stat_effect.h"

#include "battle/effects/effect_spawner.h"
#include "battle/units/base_unit.h"
#include "design/units/stat_limits.h"
#include "ids/effect_id.h"

REGISTER_COMPONENT(AffectStatEffect)

void AffectStatEffect::ChangeStat(BaseUnit& unit, EFFECT_TYPE type, StatType stat, Change change, float seconds) {
    auto* effect = EffectSpawner::GetEffect<AffectStatEffect>(EffectId::AFFECT_STAT_NONE_EFFECT);
    effect->myType = type;
    effect->m_stat = stat;
    effect->m_change = change;
    effect->SetData(&unit, seconds);
    effect->Init();
}

void AffectStatEffect::HandleOnNewEffectAdded(StatusEffect& effect) {
    const auto* other = effect.As<AffectStatEffect>();
    if (!other || allowsMultiple || other->myType != myType || other->m_stat != m_stat || other->IsBuff() != IsBuff())
        return;
    if (std::abs(other->m_change.Value()) < std::abs(m_change.Value())) effect.isAccepted = false;
    else StatusEffect::HandleOnNewEffectAdded(effect);
}

void AffectStatEffect::StartDuration(float time) {
    if (time > 0 && IsOnUnit()) Invoke<&StatusEffect::Expire>(time);
}

void AffectStatEffect::Apply() {
    BaseUnit& unit = *target;
    const float part = m_change.fraction, amount = m_change.amount;
    const auto modify = [&](Stat& stat) { stat.SetModifier(this, 1 + part, amount); };
    switch (m_stat) {
        case StatType::HEALTH:
            m_addedHealth = StatLimits::ClampHealthBonus(part * unit.health + amount, unit.health);
            unit.health += m_addedHealth;
            break;
        case StatType::MOVE_SPEED:
            if (const float base = unit.moveSpeed.Base(); base > 0)
                unit.ChangeMoveSpeed(this, StatLimits::ClampMoveSpeed(base * (1 + part) + amount) / base);
            break;
        case StatType::ATTACK_SPEED:  // the interval between attacks: a higher speed shortens it
            unit.ChangeAttackInterval(this, 1 / std::max(1 + part, 0.01f), -amount);
            break;
        case StatType::ARMOR:
            modify(unit.armor);
            break;
        case StatType::RESISTANCE:
            modify(unit.resistance);
            break;
        case StatType::DAMAGE:
            for (Stat* damage : unit.DamageStats())
                if (damage->Base() > 0) modify(*damage);  // units without ranged attacks must not get one
            break;
        case StatType::CRIT_RATE:
            unit.critChance.Add(this, std::nearbyint(m_change.Value() * 100));
            break;
        case StatType::CRIT_DAMAGE:
            unit.critDamage.Add(this, part * 100 + amount);
            break;
        case StatType::LIFE_STEAL:
            unit.lifeSteal.Add(this, m_change.Value());
            break;
        default:
            break;
    }
}

void AffectStatEffect::Revert() {
    if (!target) return;
    BaseUnit& unit = *target;
    switch (m_stat) {
        case StatType::HEALTH:  // the end of a buff must not kill the unit
            if (!unit.isDead) unit.health = std::max(unit.health - m_addedHealth, 1.f);
            break;
        case StatType::MOVE_SPEED:
            unit.ChangeMoveSpeed(this, 1);
            break;
        case StatType::ATTACK_SPEED:
            unit.ChangeAttackInterval(this, 1);
            break;
        case StatType::DAMAGE:
            for (Stat* damage : unit.DamageStats()) damage->RemoveModifier(this);
            break;
        default:
            for (Stat* stat : {&unit.armor, &unit.resistance, &unit.critChance, &unit.critDamage, &unit.lifeSteal})
                stat->RemoveModifier(this);
    }
}
