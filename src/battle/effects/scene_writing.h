#pragma once
#include "ui/writing.h"

// Words as a part of the scene: all measures are scene units. They are placed anew when the view comes closer or the
// letters are thrown away, and so stay sharp.
class SceneWriting {
public:
    void Place(const std::string& words, std::string_view style, const Writing::Wish& wish);
    void Draw(Painter& painter, Vec2 place, float alpha = 1) const;
    Vec2 Size() const { return m_writing.Size() * (1 / m_scale); }

private:
    Writing m_writing;
    std::string m_words, m_style;
    Writing::Wish m_wish;
    float m_scale = 0;  // pixels for a scene unit
    int m_fonts = -1;   // their version
};
