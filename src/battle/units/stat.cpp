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

void Stat::SetModifier(const void* who, float factor, float amount) {
    const auto old =
        std::find_if(m_modifiers.begin(), m_modifiers.end(), [=](const Modifier& one) { return one.source == who; });
    const bool isEnd = factor == 1 && amount == 0;
    if (old == m_modifiers.end()) {
        if (isEnd) return;
        m_modifiers.push_back({who, factor, amount});
    } else if (isEnd) {
        m_modifiers.erase(old);
    } else {
        *old = {who, factor, amount};
    }
    Recalculate();
}

void Stat::CopyModifiers(const Stat& other) {
    for (const Modifier& one : other.m_modifiers) SetModifier(one.source, one.factor, one.amount);
}

void Stat::Recalculate() {
    float factor = 1, amount = 0;
    for (const Modifier& one : m_modifiers) factor *= one.factor, amount += one.amount;
    m_value = std::clamp(m_base * factor + amount, std::min(m_base, m_min), std::max(m_base, m_max));
}
