#pragma once
#include "effect.h"

// An effect that is there as long as somebody holds it. In a routine: until that ends, or is cut short.
class HeldEffect {
public:
    HeldEffect() = default;
    explicit HeldEffect(Effect& effect) : m_effect(&effect) {}
    HeldEffect(int number, Node& unit, float unitSize = 1);  // stays on it
    HeldEffect(const HeldEffect&) {}                         // a copy of its holder shows nothing yet
    HeldEffect(HeldEffect&& other) noexcept : m_effect(std::exchange(other.m_effect, {})) {}
    HeldEffect& operator=(HeldEffect&& other) noexcept;
    ~HeldEffect() { LetGo(); }
    explicit operator bool() const { return bool(m_effect); }
    void LetGo();

private:
    LifeRef<Effect> m_effect;
};
