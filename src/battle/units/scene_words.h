#pragma once
#include "picture/drawable.h"
#include "ui/writing.h"

// Words in the scene, round the place of their object. They stay sharp at every zoom.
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
    Writing m_writing;
    std::string m_placed;
    float m_placedFor = 0;  // pixels for a scene unit
    int m_fonts = -1;       // their version: letters are thrown away when the screen changes its size
};
