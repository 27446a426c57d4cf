#include "death_mark_effect.h"

#include "battle/units/base_unit.h"

REGISTER_COMPONENT(DeathMarkEffect)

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
    if (m_stack < m_maxStack) {
        if (m_picture) m_picture->size = size * (1 + float(m_stack - 1) / float(m_maxStack - 1));
        return;
    }
    BaseUnit* unit = target;
    unit->ReceiveAttack({m_damage, m_type, AttackType::MELEE});
    onBurst.Raise(unit);
    Expire();
}

void DeathMarkEffect::PoolReset() {
    StatusEffect::PoolReset();
    onBurst.Clear();
}
