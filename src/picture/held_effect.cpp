#include "held_effect.h"

HeldEffect::HeldEffect(int number, Node& unit, float unitSize) : HeldEffect(Effect::Show(number, unit.Position())) {
    m_effect->Follow(unit, unitSize);
}

HeldEffect& HeldEffect::operator=(HeldEffect&& other) noexcept {
    LetGo();
    m_effect = std::exchange(other.m_effect, {});
    return *this;
}

void HeldEffect::LetGo() {
    if (Effect* effect = std::exchange(m_effect, {})) effect->End();
}
