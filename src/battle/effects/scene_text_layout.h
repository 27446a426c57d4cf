#pragma once
#include "ui/text_layout.h"

// Words as a part of the scene: all measures are scene units. They are placed anew when the view comes closer or the
// letters are thrown away, and so stay sharp.
class SceneTextLayout {
public:
    void Arrange(const std::string& text, std::string_view style, const TextLayout::Options& options);
    void Draw(Painter& painter, Vec2 place, float alpha = 1) const;
    Vec2 Size() const { return m_layout.Size() * (1 / m_scale); }

private:
    TextLayout m_layout;
    std::string m_text, m_style;
    TextLayout::Options m_options;
    float m_scale = 0;       // pixels for a scene unit
    int m_fontVersion = -1;  // their version
};
