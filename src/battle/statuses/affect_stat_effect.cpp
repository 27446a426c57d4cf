#include "affect_stat_effect.h"

#include "battle/effects/effect_spawner.h"
#include "battle/units/base_unit.h"
#include "design/units/stat_limits.h"
#include "ids/effect_id.h"

REGISTER_COMPONENT(AffectStatEffect)

void AffectStatEffect::Affect(BaseUnit& unit, EFFECT_TYPE type, StatType stat, Change change, float seconds) {
    auto* effect = EffectSpawner::GetEffect<AffectStatEffect>(EffectId::AFFECT_STAT_NONE_EFFECT);
    effect->myType = type;
    effect->m_stat = stat;
    effect->m_change = change;
    effect->SetData(seconds, &unit);
    effect->Init();
}

void AffectStatEffect::HandleOnNewEffectAdded(Status& effect) {
    const auto* other = effect.As<AffectStatEffect>();
    if (!other || isMultiple || other->myType != myType || other->m_stat != m_stat ||
        other->IsEffectBuff() != IsEffectBuff())
        return;
    if (std::abs(other->m_change.Sum()) < std::abs(m_change.Sum())) effect.isAcceptable = false;
    else Status::HandleOnNewEffectAdded(effect);
}

void AffectStatEffect::ApplyLiveTime(float time) {
    if (time > 0 && IsOnUnit()) Invoke<&Status::Expire>(time);
}

void AffectStatEffect::Apply() {
    BaseUnit& unit = *target;
    const float part = m_change.part, amount = m_change.amount;
    const auto affect = [&](Stat& stat) { stat.Change(this, 1 + part, amount); };
    switch (m_stat) {
        case StatType::HEALTH:
            m_healed = StatLimits::GetClampBonusHealth(part * unit.health + amount, unit.health);
            unit.health += m_healed;
            break;
        case StatType::MOVE_SPEED:
            if (const float own = unit.moveSpeed.Base(); own > 0)
                unit.ChangePace(this, StatLimits::ClampMovespeed(own * (1 + part) + amount) / own);
            break;
        case StatType::ATTACK_SPEED:  // the time between two attacks: a raise makes it shorter
            unit.ChangeAttackSpeed(this, 1 / std::max(1 + part, 0.01f), -amount);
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
            unit.critChance.Add(this, std::nearbyint(m_change.Sum() * 100));
            break;
        case StatType::CRIT_DAMAGE:
            unit.critDamage.Add(this, part * 100 + amount);
            break;
        case StatType::LIFE_STEAL:
            unit.lifeSteal.Add(this, m_change.Sum());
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
