#include "floating_text.h"

#include "base/time_freeze.h"
#include "battle/battle.h"

REGISTER_COMPONENT(FloatingText)

namespace {
constexpr float kLife = 1.1f, kFades = 0.35f;  // seconds
constexpr float kRise = 0.7f, kSize = 0.36f;   // scene units
}  // namespace

void FloatingText::Show(const std::string& words, Vec2 place, Tint color) {
    std::erase_if(s_pool, [](const auto& text) { return !text; });  // of a battle that is over
    FloatingText* text = nullptr;
    if (s_pool.empty()) text = &Node::Make("FloatingText", Battle::RootNode()).Add<FloatingText>();
    else text = s_pool.back(), s_pool.pop_back();
    text->m_words = words;
    text->m_color = color;
    text->m_age = 0;
    text->GetNode().SetPosition(place);
    text->GetNode().SetActive(true);
}

void FloatingText::OnUpdate() {
    const Clock& clock = World::Get().clock;
    m_age +=
        clock.pauseCount > 0 ? TimeFreeze::DeltaTime() : clock.delta;  // else it would hide a fallen boss who speaks
    if (m_age < kLife) return;
    GetNode().Recycle();
    s_pool.push_back(this);
}

Drawable::Box FloatingText::Bounds() const {
    const Vec2 at = GetNode().Position();
    return {at - Vec2{1.5f, 0.5f}, at + Vec2{1.5f, 0.5f + kRise}};
}

void FloatingText::Draw(Painter& painter) {
    m_writing.Arrange(m_words, "label", {.size = kSize, .color = m_color});
    const float part = m_age / kLife, left = kLife - m_age;
    const Vec2 at = Vec2(GetNode().Position()) + Vec2{0, kRise * (1 - (1 - part) * (1 - part))};
    m_writing.Draw(painter, at, std::min(left / kFades, 1.0f));
}
