#include "scene_writing.h"

#include "picture/camera.h"

void SceneWriting::Place(const std::string& words, std::string_view style, const Writing::Wish& wish) {
    const float scale = Camera::Main()->pixelsPerUnit * Camera::Main()->Zoom();
    const int fonts = Ui::Get().fonts.Version();
    if (m_scale == scale && m_fonts == fonts && m_words == words && m_style == style && m_wish == wish) return;
    m_scale = scale;
    m_fonts = fonts;
    m_words = words;
    m_style = style;
    m_wish = wish;
    Writing::Wish pixels = wish;
    pixels.style = World::Get().templates.Get<TextStyle>(m_style);
    pixels.size = std::round(wish.size * scale);
    pixels.room = wish.room * scale;
    m_writing.Place(words, pixels);
}

void SceneWriting::Draw(Painter& painter, Vec2 place, float alpha) const {
    m_writing.Draw(painter, place, {1 / m_scale, 0}, {0, -1 / m_scale}, alpha);
}
