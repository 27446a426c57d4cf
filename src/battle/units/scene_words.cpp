#include "scene_words.h"

#include "picture/camera.h"
#include "ui/ui.h"

REGISTER_COMPONENT(SceneWords)

Drawable::Box SceneWords::Bounds() const {
    const Vec2 at = GetNode().Position(), reach{height * float(words.size() + 1), height * 2};
    return {at - reach, at + reach};
}

void SceneWords::Draw(Painter& painter) {
    const float scale = Camera::Main()->pixelsPerUnit * Camera::Main()->Zoom();
    const int fonts = Ui::Get().fonts.Version();
    if (m_placedFor != scale || m_placed != words || m_fonts != fonts) {
        m_fonts = fonts;
        m_placedFor = scale;
        m_placed = words;
        Writing::Wish wish;
        wish.style = World::Get().templates.Get<TextStyle>(style);
        wish.size = std::round(height * scale);
        wish.color = color;
        m_writing.Place(words, wish);
    }
    m_writing.Draw(painter, GetNode().Position(), {1 / scale, 0}, {0, -1 / scale}, 1);
}
