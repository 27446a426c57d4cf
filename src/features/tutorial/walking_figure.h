#pragma once
#include "picture/figure.h"
#include "ui/widget.h"

// A figure on a screen, with its feet at the object's position. It walks while the object moves to the side, and
// otherwise stands. At scale 1, a soldier is 204 canvas units high.
class WalkingFigure : public Widget {
public:
    std::string figure;  // "Figures/bram"; set it before the object becomes active
    float size = 1;      // of its pictures, compared with a battle: above 1 for figures that are shown larger
    Tint color;
    FIELDS(Widget, figure, size, color)
    void Draw(const LayoutFrame& frame) override;
    Tint* Colour() override { return &color; }

protected:
    void OnEnable() override;

private:
    const Figure::Clip* Advance();  // returns the clip to show at m_clipTime
    std::shared_ptr<Figure> m_figure;
    float m_lastX = 0, m_secondsStanding = 1;
    float m_clipTime = 0;  // seconds
};
