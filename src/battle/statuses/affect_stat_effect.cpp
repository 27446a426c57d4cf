#include "affect_stat_effect.h"

#include "battle/units/base_unit.h"
#include "battle/units/pace.h"
#include "design/stats_utils.h"
#include "effect_id_constants.h"
#include "effect_spawner.h"

REGISTER_COMPONENT(AffectStatEffect)

void AffectStatEffect::SetAffectData(float amount, bool isPercentage, BaseUnit* unit, EFFECT_TYPE type, StatType stat,
                                     bool isRaise, float time) {
    m_value = amount;
    m_isPercent = isPercentage;
    myType = type;
    m_stat = stat;
    m_isIncrease = isRaise;
    SetData(time, unit);
}

void AffectStatEffect::Affect(float amount, bool isPercentage, BaseUnit* unit, EFFECT_TYPE type, StatType stat,
                              bool isRaise, float time) {
    auto* effect = EffectSpawner::GetEffect<AffectStatEffect>(EffectIdConstants::AFFECT_STAT_NONE_EFFECT);
    effect->SetAffectData(amount, isPercentage, unit, type, stat, isRaise, time);
    effect->Init();
}

void AffectStatEffect::HandleOnNewEffectAdded(DynamicEffect& effect) {
    if (!isMultiple) DynamicEffect::HandleOnNewEffectAdded(effect);
}

void AffectStatEffect::ApplyLiveTime(float time) {
    if (time > 0 && IsOnUnit()) Invoke<&DynamicEffect::Expire>(time);
}

void AffectStatEffect::Apply() {
    BaseUnit& unit = *target;
    const float factor = m_isIncrease ? m_value : -m_value;
    m_added = 0;
    m_damageAdded = {};
    switch (m_stat) {
        case StatType::HEALTH:
            m_added = StatsUtils::GetClampBonusHealth(ChangeOf(unit.health, factor), unit.health);
            unit.health += m_added;
            break;
        case StatType::MOVE_SPEED:
            if (const float own = unit.maxMoveSpeed; own > 0)
                Pace::Change(unit, this, StatsUtils::ClampMovespeed(own + ChangeOf(own, factor)) / own);
            break;
        case StatType::ATTACK_SPEED: {  // the time between two attacks: a raise makes it shorter
            const float change = m_isPercent ? -unit.attackSpeed * (1 - 1 / (1 + factor)) : -factor;
            m_added = StatsUtils::GetClampBonusAttackSpeed(change, unit.attackSpeed);
            unit.attackSpeed += m_added;
            unit.UpdateAttackAnimationSpeed();
            break;
        }
        case StatType::ARMOR:
            unit.armor += m_added = ChangeOf(unit.armor, factor);
            break;
        case StatType::RESISTANCE:
            unit.resistance += m_added = ChangeOf(unit.resistance, factor);
            break;
        case StatType::DAMAGE:
            for (size_t i = 0; i < m_damageAdded.size(); ++i)
                if (float& damage = *unit.DamageRanges()[i]; damage > 0)
                    damage += m_damageAdded[i] = StatsUtils::GetBonusDamageClaim(ChangeOf(damage, factor), damage);
            break;
        case StatType::CRIT_RATE:
            unit.critChance += int(m_added = std::nearbyint(factor * 100));
            break;
        case StatType::CRIT_DAMAGE:
            unit.critDamage += m_added = m_isPercent ? factor * 100 : factor;
            break;
        case StatType::LIFE_STEAL:
            unit.lifeSteal += m_added = factor;
            break;
        default:
            break;
    }
}

void AffectStatEffect::Undo() {
    if (!target) return;
    BaseUnit& unit = *target;
    switch (m_stat) {
        case StatType::HEALTH:  // the end of a blessing kills nobody
            if (!unit.isDead) unit.health = std::max(unit.health - m_added, 1.f);
            break;
        case StatType::MOVE_SPEED:
            Pace::Change(unit, this, 1);
            break;
        case StatType::ATTACK_SPEED:
            unit.attackSpeed -= m_added;
            unit.UpdateAttackAnimationSpeed();
            break;
        case StatType::ARMOR:
            unit.armor -= m_added;
            break;
        case StatType::RESISTANCE:
            unit.resistance -= m_added;
            break;
        case StatType::DAMAGE:
            for (size_t i = 0; i < m_damageAdded.size(); ++i) *unit.DamageRanges()[i] -= m_damageAdded[i];
            break;
        case StatType::CRIT_RATE:
            unit.critChance -= int(m_added);
            break;
        case StatType::CRIT_DAMAGE:
            unit.critDamage -= m_added;
            break;
        case StatType::LIFE_STEAL:
            unit.lifeSteal -= m_added;
            break;
        default:
            break;
    }
}
