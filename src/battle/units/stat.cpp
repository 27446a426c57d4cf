#include "stat.h"

float Stat::operator=(float base) {
    m_base = base;
    Recalculate();
    return m_value;
}

void Stat::Reset(float base) {
    m_modifiers.clear();
    m_value = m_base = base;
}

void Stat::SetModifier(const void* source, float factor, float amount) {
    const auto old = std::find_if(m_modifiers.begin(), m_modifiers.end(),
                                  [=](const Modifier& modifier) { return modifier.source == source; });
    const bool isNeutral = factor == 1 && amount == 0;
    if (old == m_modifiers.end()) {
        if (isNeutral) return;
        m_modifiers.push_back({source, factor, amount});
    } else if (isNeutral) {
        m_modifiers.erase(old);
    } else {
        *old = {source, factor, amount};
    }
    Recalculate();
}

void Stat::CopyModifiers(const Stat& other) {
    for (const Modifier& modifier : other.m_modifiers) SetModifier(modifier.source, modifier.factor, modifier.amount);
}

void Stat::Recalculate() {
    float factor = 1, amount = 0;
    for (const Modifier& modifier : m_modifiers) {
        factor *= modifier.factor;
        amount += modifier.amount;
    }
    m_value = std::clamp(m_base * factor + amount, std::min(m_base, m_min), std::max(m_base, m_max));
}
