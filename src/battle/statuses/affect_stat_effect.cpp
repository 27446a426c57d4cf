#include "affect_stat_effect.h"

#include "battle/effects/effect_spawner.h"
#include "battle/units/base_unit.h"
#include "design/units/stat_limits.h"
#include "ids/effect_id.h"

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
    auto* effect = EffectSpawner::GetEffect<AffectStatEffect>(EffectId::AFFECT_STAT_NONE_EFFECT);
    effect->SetAffectData(amount, isPercentage, unit, type, stat, isRaise, time);
    effect->Init();
}

void AffectStatEffect::HandleOnNewEffectAdded(Status& effect) {
    const auto* other = effect.As<AffectStatEffect>();
    if (!other || isMultiple || other->myType != myType || other->m_stat != m_stat ||
        other->m_isIncrease != m_isIncrease)
        return;
    if (other->m_value < m_value) effect.isAcceptable = false;
    else Status::HandleOnNewEffectAdded(effect);
}

void AffectStatEffect::ApplyLiveTime(float time) {
    if (time > 0 && IsOnUnit()) Invoke<&Status::Expire>(time);
}

void AffectStatEffect::Apply() {
    BaseUnit& unit = *target;
    const float change = m_isIncrease ? m_value : -m_value;
    const auto affect = [&](Stat& stat) { stat.Change(this, m_isPercent ? 1 + change : 1, m_isPercent ? 0 : change); };
    switch (m_stat) {
        case StatType::HEALTH:
            m_healed = StatLimits::GetClampBonusHealth(m_isPercent ? change * unit.health : change, unit.health);
            unit.health += m_healed;
            break;
        case StatType::MOVE_SPEED:
            if (const float own = unit.moveSpeed.Base(); own > 0)
                unit.ChangePace(this,
                                StatLimits::ClampMovespeed(m_isPercent ? own * (1 + change) : own + change) / own);
            break;
        case StatType::ATTACK_SPEED:  // the time between two attacks: a raise makes it shorter
            if (m_isPercent) unit.ChangeAttackSpeed(this, 1 / std::max(1 + change, 0.01f));
            else unit.ChangeAttackSpeed(this, 1, -change);
            break;
        case StatType::ARMOR:
            affect(unit.armor);
            break;
        case StatType::RESISTANCE:
            affect(unit.resistance);
            break;
        case StatType::DAMAGE:
            for (Stat* damage : unit.DamageRanges())
                if (damage->Base() > 0) affect(*damage);  // nobody learns to shoot by it
            break;
        case StatType::CRIT_RATE:
            unit.critChance.Add(this, std::nearbyint(change * 100));
            break;
        case StatType::CRIT_DAMAGE:
            unit.critDamage.Add(this, m_isPercent ? change * 100 : change);
            break;
        case StatType::LIFE_STEAL:
            unit.lifeSteal.Add(this, change);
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
            if (!unit.isDead) unit.health = std::max(unit.health - m_healed, 1.f);
            break;
        case StatType::MOVE_SPEED:
            unit.ChangePace(this, 1);
            break;
        case StatType::ATTACK_SPEED:
            unit.ChangeAttackSpeed(this, 1);
            break;
        case StatType::DAMAGE:
            for (Stat* damage : unit.DamageRanges()) damage->End(this);
            break;
        default:
            for (Stat* stat : {&unit.armor, &unit.resistance, &unit.critChance, &unit.critDamage, &unit.lifeSteal})
                stat->End(this);
    }
}
