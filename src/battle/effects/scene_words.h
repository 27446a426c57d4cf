#pragma once
#include "picture/drawable.h"
#include "scene_writing.h"

// Words in the scene, round the place of their object.
class SceneWords : public Drawable {
public:
    std::string words, style = "label";
    float height = 0.36f;    // scene units
    Tint color{0, 0, 0, 0};  // none: as the style says
    SceneWords() { layer = Layer::BARS, nearer = 0.1f; }
    FIELDS(Drawable, words, style, height)

    Box Bounds() const override;
    void Draw(Painter& painter) override;

private:
    SceneWriting m_writing;
};
