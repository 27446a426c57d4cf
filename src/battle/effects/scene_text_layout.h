#pragma once
#include "ui/text_layout.h"

// A text layout in scene units, sharp at any zoom. Call Arrange before each Draw: it rebuilds the layout only if
// necessary.
class SceneTextLayout {
public:
    void Arrange(const std::string& text, std::string_view style, const TextLayout::Options& options);
    void Draw(Painter& painter, Vec2 place, float alpha = 1) const;
    Vec2 Size() const { return m_layout.Size() * (1 / m_scale); }

private:
    TextLayout m_layout;
    std::string m_text, m_style;
    TextLayout::Options m_options;
    float m_scale = 0;       // pixels per scene unit
    int m_fontVersion = -1;  // Version() of the fonts when the text was laid out
};
