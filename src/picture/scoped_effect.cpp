#include "scoped_effect.h"

ScopedEffect::ScopedEffect(int id, Node& unit, float unitSize) : ScopedEffect(Effect::Show(id, unit.Position())) {
    m_effect->Follow(unit, unitSize);
}

ScopedEffect& ScopedEffect::operator=(ScopedEffect&& other) noexcept {
    End();
    m_effect = std::exchange(other.m_effect, {});
    return *this;
}

void ScopedEffect::End() {
    if (Effect* effect = std::exchange(m_effect, {})) effect->End();
}
