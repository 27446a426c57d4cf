#pragma once
#include "engine/type.h"

#include <limits>
#include <vector>

// A number of a unit that others change for a while, each by a factor and an amount of his own. It is worked out anew
// from its base whenever one of them comes or goes, so their order leaves no trace. Reading it costs what a float
// costs.
//
//     unit.armor.Add(this, 5);       // in place of what `this` gave before
//     unit.armor.Multiply(this, 2);  // of the base, in place of the 5; amounts of others come on top
//     unit.armor.End(this);
class Stat {
public:
    Stat() = default;
    // No change leads it out of these limits. A base may lie outside.
    explicit Stat(float min, float max = std::numeric_limits<float>::max()) : m_min(min), m_max(max) {}
    Stat(const Stat& other)  // units are copied from templates: a copy has no changes yet
        : m_value(other.m_base), m_base(other.m_base), m_min(other.m_min), m_max(other.m_max) {}
    Stat& operator=(const Stat&) = delete;  // say whether you mean its Base() or the present value

    operator float() const { return m_value; }
    float Base() const { return m_base; }
    float operator=(float base);  // the changes stay
    void Reset(float base);       // a new life, without changes

    void SetModifier(const void* source, float factor, float amount);
    void Multiply(const void* source, float factor) { SetModifier(source, factor, 0); }
    void Add(const void* source, float amount) { SetModifier(source, 1, amount); }
    void RemoveModifier(const void* source) { SetModifier(source, 1, 0); }
    void CopyModifiers(const Stat& other);  // also what changes that one now, until its makers end it here, too

private:
    struct Modifier {
        const void* source;
        float factor, amount;
    };
    void Recalculate();
    float m_value = 0, m_base = 0;
    float m_min = std::numeric_limits<float>::lowest(), m_max = std::numeric_limits<float>::max();
    std::vector<Modifier> m_modifiers;  // keeps its room for the unit's next life
};

inline bool ReadText(Stat& stat, std::string_view text, Engine::ReferenceResolver& reader) {
    float base = 0;
    const bool isNumber = Engine::ReadText(base, text, reader);
    stat = base;
    return isNumber;
}
inline std::string WriteText(const Stat& stat) { return Engine::WriteText(float(stat)); }
