#include "floating_text.h"

#include "base/time_freeze.h"
#include "battle/battle.h"

REGISTER_COMPONENT(FloatingText)

namespace {
constexpr float kLifeSeconds = 1.1f, kFadeSeconds = 0.35f;
constexpr float kRise = 0.7f, kSize = 0.36f;  // scene units
}  // namespace

void FloatingText::Show(const std::string& words, Vec2 place, Tint color) {
    std::erase_if(s_pool, [](const auto& text) { return !text; });  // removes texts destroyed with an earlier battle
    if (s_pool.empty()) s_pool.emplace_back(&Node::Make("FloatingText", Battle::RootNode()).Add<FloatingText>());
    FloatingText* text = s_pool.back();
    s_pool.pop_back();
    text->m_words = words;
    text->m_color = color;
    text->m_age = 0;
    text->GetNode().SetPosition(place);
    text->GetNode().SetActive(true);
}

void FloatingText::OnUpdate() {
    m_age += TimeFreeze::TextDelta();
    if (m_age < kLifeSeconds) return;
    GetNode().Recycle();
    s_pool.push_back(this);
}

Drawable::Box FloatingText::Bounds() const {
    const Vec2 at = GetNode().Position();
    return {at - Vec2{1.5f, 0.5f}, at + Vec2{1.5f, 0.5f + kRise}};
}

void FloatingText::Draw(Painter& painter) {
    m_textLayout.Arrange(m_words, "label", {.size = kSize, .color = m_color});
    const float progress = m_age / kLifeSeconds, left = kLifeSeconds - m_age;
    const Vec2 at = Vec2(GetNode().Position()) + Vec2{0, kRise * (1 - (1 - progress) * (1 - progress))};
    m_textLayout.Draw(painter, at, std::min(left / kFadeSeconds, 1.0f));
}
