#include "stat.h"

float Stat::operator=(float base) {
    m_base = base;
    WorkOut();
    return m_value;
}

void Stat::Begin(float base) {
    m_changes.clear();
    m_value = m_base = base;
}

void Stat::Change(const void* who, float factor, float amount) {
    const auto old =
        std::find_if(m_changes.begin(), m_changes.end(), [=](const Changed& one) { return one.who == who; });
    const bool isEnd = factor == 1 && amount == 0;
    if (old == m_changes.end()) {
        if (isEnd) return;
        m_changes.push_back({who, factor, amount});
    } else if (isEnd) {
        m_changes.erase(old);
    } else {
        *old = {who, factor, amount};
    }
    WorkOut();
}

void Stat::Share(const Stat& other) {
    for (const Changed& one : other.m_changes) Change(one.who, one.factor, one.amount);
}

void Stat::WorkOut() {
    float factor = 1, amount = 0;
    for (const Changed& one : m_changes) factor *= one.factor, amount += one.amount;
    m_value = std::clamp(m_base * factor + amount, std::min(m_base, m_least), std::max(m_base, m_most));
}
