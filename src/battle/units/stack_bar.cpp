#include "stack_bar.h"

#include "picture/scene_assets.h"

REGISTER_COMPONENT(StackBar)

constexpr Tint kPartialColour{255, 208, 74, 255}, kFullColour{255, 240, 170, 255};

void StackBar::SetStacks(float stacks) {
    AnimateTo(stacks);
    m_shownFill = m_targetFill;
}

void StackBar::AnimateTo(float stacks, float seconds) {
    m_stacks = std::max(stacks, 0.f);
    m_targetFill = maxStacks > 0 ? m_stacks / maxStacks : 0;
    m_fillSpeed = std::abs(m_targetFill - m_shownFill) / std::max(seconds, 0.01f);
}

void StackBar::OnUpdate() {
    const float step = m_fillSpeed * World::Get().clock.delta;
    m_shownFill += std::clamp(m_targetFill - m_shownFill, -step, step);
}

Drawable::Box StackBar::Bounds() const {
    const Vec2 at = GetNode().Position(), half{kWidth / 2, kWidth / 12};
    return {at - half, at + half};
}

void StackBar::Draw(Painter& painter) {
    const Vec2 at = GetNode().Position(), size{kWidth, kWidth / 6};
    painter.Draw(SceneAssets::Get()->healthBar.frame, at, size);
    const Vec2 from = at - size * 0.5f + Vec2{kWidth * 0.06f, size.y * 0.3f};
    const float length = kWidth * 0.88f * std::clamp(m_shownFill, 0.f, 1.f);
    if (length > 0)
        painter.Fill(from, from + Vec2{length, size.y * 0.4f},
                     IsFull() || alwaysHasFullColour ? kFullColour : kPartialColour);
}
