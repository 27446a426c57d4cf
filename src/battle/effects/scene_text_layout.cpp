#include "scene_text_layout.h"

#include "picture/camera.h"

void SceneTextLayout::Arrange(const std::string& text, std::string_view style, const TextLayout::Options& options) {
    const float scale = Camera::Main()->pixelsPerUnit * Camera::Main()->Zoom();
    const int fontVersion = Ui::Get().fonts.Version();
    if (m_scale == scale && m_fontVersion == fontVersion && m_text == text && m_style == style && m_options == options)
        return;
    m_scale = scale;
    m_fontVersion = fontVersion;
    m_text = text;
    m_style = style;
    m_options = options;
    TextLayout::Options pixels = options;
    pixels.style = World::Get().templates.Get<TextStyle>(m_style);
    pixels.size = std::round(options.size * scale);
    pixels.room = options.room * scale;
    m_layout.Arrange(text, pixels);
}

void SceneTextLayout::Draw(Painter& painter, Vec2 place, float alpha) const {
    m_layout.Draw(painter, place, {1 / m_scale, 0}, {0, -1 / m_scale}, alpha);
}
