#include "stack_bar.h"

#include "picture/scene_assets.h"

REGISTER_COMPONENT(StackBar)

constexpr Tint kPartialColour{255, 208, 74, 255}, kFullColour{255, 240, 170, 255};

void StackBar::SetStack(float stack) {
    m_stack = std::max(stack, 0.f);
    m_shownFill = m_targetFill = StackFraction();
}

void StackBar::IncrementStack(float offset) {
    if (!canStack) return;
    m_stack += offset;
    SetFillAmount(StackFraction());
}

void StackBar::SetFillAmount(float fraction) {
    m_targetFill = fraction;
    m_fillSpeed = std::abs(m_targetFill - m_shownFill) / std::max(fillTime, 0.01f);
}

void StackBar::OnUpdate() {
    const float step = m_fillSpeed * World::Get().clock.delta;
    m_shownFill += std::clamp(m_targetFill - m_shownFill, -step, step);
}

Drawable::Box StackBar::Bounds() const {
    const Vec2 at = GetNode().Position(), half{width / 2, width / 12};
    return {at - half, at + half};
}

void StackBar::Draw(Painter& painter) {
    const Vec2 at = GetNode().Position(), size{width, width / 6};
    painter.Draw(SceneAssets::Get()->healthBar.frame, at, size);
    const Vec2 from = at - size * 0.5f + Vec2{width * 0.06f, size.y * 0.3f};
    const float length = width * 0.88f * std::clamp(m_shownFill, 0.f, 1.f);
    if (length > 0)
        painter.Fill(from, from + Vec2{length, size.y * 0.4f}, IsFull() || isFullColor ? kFullColour : kPartialColour);
}
