#pragma once
#include "effect.h"

// Owns an effect and ends it when destroyed: in a routine, also when the routine is stopped.
class ScopedEffect {
public:
    ScopedEffect() = default;
    explicit ScopedEffect(Effect& effect) : m_effect(&effect) {}
    ScopedEffect(int id, Node& unit, float unitSize = 1);  // follows the unit
    ScopedEffect(const ScopedEffect&) {}                   // the copy owns no effect
    ScopedEffect(ScopedEffect&& other) noexcept : m_effect(std::exchange(other.m_effect, {})) {}
    ScopedEffect& operator=(ScopedEffect&& other) noexcept;
    ~ScopedEffect() { End(); }
    explicit operator bool() const { return bool(m_effect); }
    void End();

private:
    PooledRef<Effect> m_effect;
};
