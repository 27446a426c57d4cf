#include "scene_words.h"

REGISTER_COMPONENT(SceneWords)

Drawable::Box SceneWords::Bounds() const {
    const Vec2 at = GetNode().Position(), reach{height * float(words.size() + 1), height * 2};
    return {at - reach, at + reach};
}

void SceneWords::Draw(Painter& painter) {
    m_writing.Place(words, style, {.size = height, .color = color});
    m_writing.Draw(painter, GetNode().Position());
}
