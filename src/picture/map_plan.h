#pragma once
#include "map_shapes.h"

#include <functional>
#include <random>

// A map file as shapes, with the random numbers that place decorations. The numbers are the same on every platform, so
// that a map always looks the same.
class MapPlan {
public:
    using Line = MapShapes::Line;
    using Shapes = MapShapes::Shapes;
    using Vec = MapShapes::Vec;
    using XmlNode = MapShapes::XmlNode;

    MapPlan(XmlNode mapNode, XmlNode themeNode);
    const XmlNode map, theme;
    const Vec size, sizeWithBorder;               // of the battlefield, and including the painted border
    Shapes waters, cliffs, roads, reservedSpots;  // reservedSpots: the area that each named object keeps free
    Line cliffLedges, cliffFeet;                  // where cliffs face the player; set by PaintFlatGround
    Shapes Areas(const char* kind) const;

    // Extends roads and areas that leave the battlefield into the painted border.
    void ExtendIntoBorder();
    void ExtendShapes(Shapes& shapes) const;

    double RandomBetween(double from, double to) { return from + (to - from) * m_random() / 4294967296.0; }
    // Returns random points where `allowed` is true, at least `gap` apart: on the battlefield, or in the border
    // during RunForBorder.
    Line ScatterPoints(double gap, const std::function<bool(Vec)>& allowed);
    // Starts a new random sequence. MapDecorator uses one for each decoration rule and each wood, so that changing one
    // does not move the others.
    void Reseed() { m_random.seed(++m_seed); }
    // Runs `work` for the border, and then restores the random state, so that the border does not affect the
    // battlefield.
    template<class Work>
    void RunForBorder(const Work& work) {
        const std::mt19937 savedState = m_random;
        m_isForBorder = true;
        work();
        m_isForBorder = false;
        m_random = savedState;
    }
    bool IsForBorder() const { return m_isForBorder; }

private:
    bool m_isForBorder = false;
    unsigned m_seed;
    std::mt19937 m_random;
};
