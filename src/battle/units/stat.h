#pragma once
#include "engine/type.h"

#include <limits>
#include <vector>

// A number of a unit, with temporary modifiers. Each source has one modifier: a factor and an amount. The value is
// computed again from the base whenever a modifier changes, so their order does not matter.
//
//     unit.armor.Add(this, 5);          // replaces the modifier that `this` had before
//     unit.armor.Multiply(this, 2);     // replaces the 5; doubles the base, not the amounts of other sources
//     unit.armor.RemoveModifier(this);
class Stat {
public:
    Stat() = default;
    // Modifiers cannot move the value beyond these limits. A base may be set beyond them.
    explicit Stat(float min, float max = std::numeric_limits<float>::max()) : m_min(min), m_max(max) {}
    Stat(const Stat& other)  // units are copied from templates: the copy starts without modifiers
        : m_value(other.m_base), m_base(other.m_base), m_min(other.m_min), m_max(other.m_max) {}
    Stat& operator=(const Stat&) = delete;  // assign either Base() or the current value

    operator float() const { return m_value; }
    float Base() const { return m_base; }
    float operator=(float base);  // keeps the modifiers
    void Reset(float base);       // sets the base and removes all modifiers

    void SetModifier(const void* source, float factor, float amount);
    void Multiply(const void* source, float factor) { SetModifier(source, factor, 0); }
    void Add(const void* source, float amount) { SetModifier(source, 1, amount); }
    void RemoveModifier(const void* source) { SetModifier(source, 1, 0); }
    void CopyModifiers(const Stat& other);  // each source must later remove its modifier here, too

private:
    struct Modifier {
        const void* source;
        float factor, amount;
    };
    void Recalculate();
    float m_value = 0, m_base = 0;
    float m_min = std::numeric_limits<float>::lowest(), m_max = std::numeric_limits<float>::max();
    std::vector<Modifier> m_modifiers;
};

inline bool ReadText(Stat& stat, std::string_view text, Engine::ReferenceResolver& reader) {
    float base = 0;
    const bool isNumber = Engine::ReadText(base, text, reader);
    stat = base;
    return isNumber;
}
inline std::string WriteText(const Stat& stat) { return Engine::WriteText(float(stat)); }
