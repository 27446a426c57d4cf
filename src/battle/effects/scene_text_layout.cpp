#include "scene_text_layout.h"

#include "picture/camera.h"

void SceneTextLayout::Arrange(const std::string& words, std::string_view style, const TextLayout::Options& wish) {
    const float scale = Camera::Main()->pixelsPerUnit * Camera::Main()->Zoom();
    const int fonts = Ui::Get().fonts.Version();
    if (m_scale == scale && m_fonts == fonts && m_text == words && m_style == style && m_options == wish) return;
    m_scale = scale;
    m_fonts = fonts;
    m_text = words;
    m_style = style;
    m_options = wish;
    TextLayout::Options pixels = wish;
    pixels.style = World::Get().templates.Get<TextStyle>(m_style);
    pixels.size = std::round(wish.size * scale);
    pixels.room = wish.room * scale;
    m_layout.Arrange(words, pixels);
}

void SceneTextLayout::Draw(Painter& painter, Vec2 place, float alpha) const {
    m_layout.Draw(painter, place, {1 / m_scale, 0}, {0, -1 / m_scale}, alpha);
}
