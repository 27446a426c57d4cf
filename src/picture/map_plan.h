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
    const Vec size, whole;                // of the battlefield, and with all that is painted around it
    Shapes waters, cliffs, roads, spots;  // spots: whatever stands at a named place keeps some room
    Line ledges, feet;                    // of the cliffs, where they face the player
    Shapes Areas(const char* kind) const;

    // What leaves the battlefield goes on around it.
    void LeadOn();
    void LeadOut(Shapes& shapes) const;

    double Dice(double from, double to) { return from + (to - from) * m_random() / 4294967296.0; }
    // Anywhere on the map, or around it, where it is allowed, at least `gap` apart.
    Line Strew(double gap, const std::function<bool(Vec)>& allowed);
    // Every rule and every wood has a seed of its own, so that a change of one leaves the others alone.
    void BeginRule() { m_random.seed(++m_seed); }
    // Does it once more for the surroundings, without a change of the battlefield's own rolls.
    template<class Work>
    void Around(const Work& work) {
        const std::mt19937 kept = m_random;
        m_isAround = true;
        work();
        m_isAround = false;
        m_random = kept;
    }
    bool IsAround() const { return m_isAround; }

private:
    bool m_isAround = false;
    unsigned m_seed;
    std::mt19937 m_random;
};
