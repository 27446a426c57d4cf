#pragma once
#include "effect.h"

// An effect that is there as long as somebody holds it. In a routine: until that ends, or is cut short.
class ScopedEffect {
public:
    ScopedEffect() = default;
    explicit ScopedEffect(Effect& effect) : m_effect(&effect) {}
    ScopedEffect(int number, Node& unit, float unitSize = 1);  // stays on it
    ScopedEffect(const ScopedEffect&) {}                       // a copy of its holder shows nothing yet
    ScopedEffect(ScopedEffect&& other) noexcept : m_effect(std::exchange(other.m_effect, {})) {}
    ScopedEffect& operator=(ScopedEffect&& other) noexcept;
    ~ScopedEffect() { End(); }
    explicit operator bool() const { return bool(m_effect); }
    void End();

private:
    PooledRef<Effect> m_effect;
};
