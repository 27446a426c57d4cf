#pragma once
#include "map_shapes.h"

#include <functional>
#include <random>

// A map description as shapes, and the dice that strew things over it: the same rolls on every platform, so that a map
// always looks the same.
class MapPlan {
public:
    using Line = MapShapes::Line;
    using Shapes = MapShapes::Shapes;
    using Vec = MapShapes::Vec;
    using XmlNode = MapShapes::XmlNode;

    MapPlan(XmlNode mapNode, XmlNode themeNode);
    const XmlNode map, theme;
    const Vec size, sizeWithBorder;               // of the battlefield, and with all that is painted around it
    Shapes waters, cliffs, roads, reservedSpots;  // spots: whatever stands at a named place keeps some room
    Line cliffLedges, cliffFeet;                  // of the cliffs, where they face the player
    Shapes Areas(const char* kind) const;

    // What leaves the battlefield goes on around it.
    void ExtendIntoBorder();
    void ExtendShapes(Shapes& shapes) const;

    double RandomBetween(double from, double to) { return from + (to - from) * m_random() / 4294967296.0; }
    // Anywhere on the map, or around it, where it is allowed, at least `gap` apart.
    Line ScatterPoints(double gap, const std::function<bool(Vec)>& allowed);
    // Every rule and every wood has a seed of its own, so that a change of one leaves the others alone.
    void Reseed() { m_random.seed(++m_seed); }
    // Does it once more for the surroundings, without a change of the battlefield's own rolls.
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
