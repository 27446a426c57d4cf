#pragma once
#include "picture/drawable.h"
#include "scene_text_layout.h"

// A text in the scene, centred on its object.
class SceneText : public Drawable {
public:
    std::string text, style = "label";
    float height = 0.36f;    // scene units
    Tint color{0, 0, 0, 0};  // transparent: the colour of the style
    SceneText() {
        layer = Layer::BARS;
        depthOffset = 0.1f;
    }
    FIELDS(Drawable, text, style, height)

    Box Bounds() const override;
    void Draw(Painter& painter) override;

private:
    SceneTextLayout m_layout;
};
