#include "scene_text.h"

REGISTER_COMPONENT(SceneText)

Drawable::Box SceneText::Bounds() const {
    const Vec2 at = GetNode().Position(), reach{height * float(text.size() + 1), height * 2};
    return {at - reach, at + reach};
}

void SceneText::Draw(Painter& painter) {
    m_layout.Arrange(text, style, {.size = height, .color = color});
    m_layout.Draw(painter, GetNode().Position());
}
