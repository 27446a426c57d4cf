#include "map_growth.h"

#include "motion.h"

#include <algorithm>
#include <map>

using namespace MapShapes;

// Along the edges of roads and areas, `margin` outside of them.
Line MapGrowth::Along(const Shapes& shapes, double gap, double margin) {
    Line places;
    for (const Shape& shape : shapes)
        for (double i = 0; i < double(shape.line.size()); i += m_plan.Dice(0.3, 0.7) * gap / kStep) {
            const double side = m_plan.Dice(-1, 1) < 0 ? -1 : 1;
            const Vec p = shape.line[size_t(i)] + shape.Normal(size_t(i)) * (side * (shape.half + margin));
            if (IsFree(p, margin - 0.05)) places.push_back(p);  // so not on the inner side of an area
        }
    return places;
}

static bool Any(const Shapes& shapes, Vec p, double margin) {
    return std::any_of(shapes.begin(), shapes.end(), [&](const Shape& shape) { return shape.Holds(p, margin); });
}

bool MapGrowth::IsFree(Vec p, double margin) const {
    const bool isWall = Any(m_plan.cliffs, p + Vec{0, 0.6}, 0.4) && !Any(m_plan.cliffs, p, -0.2);
    return !isWall && !Any(m_plan.roads, p, margin) && !Any(m_plan.spots, p, margin) && !Any(m_plan.waters, p, margin);
}

// No tree hides a road or a named thing, or shows only its trunk at the upper edge.
bool MapGrowth::CanGrow(Vec p) const {
    for (double height : {0.5, 1.0, 1.5})
        if (Any(m_plan.roads, p + Vec{0, height}, 0.1) || Any(m_plan.spots, p + Vec{0, height}, 0.65)) return false;
    return IsFree(p, 0.3) && p.y < (m_plan.IsAround() ? m_plan.whole : m_plan.size).y / 2 - 0.9;
}

// Takes the picture whose nearest twin is farthest away, so that none stands beside itself.
void MapGrowth::Add(Stamps& stamps, const std::vector<std::string>& arts, Vec at, double small, double big) {
    std::map<double, std::string> choice;
    for (const std::string& art : arts) {
        double room = 2.5;
        for (const Stamp& other : stamps)
            if (other.art == art) room = std::min(room, double((other.at - Vec2(at)).Length()));
        choice[room * m_plan.Dice(0.7, 1)] = art;
    }
    stamps.push_back({choice.rbegin()->second, at, float(m_plan.Dice(small, big))});
}

MapGrowth::Stamps MapGrowth::Scatter() {
    Stamps small;
    for (XmlNode rule : m_plan.theme.children("scatter")) {
        m_plan.BeginRule();
        const std::string where = TextOf(rule, "where");
        const double gap = Number(rule, "gap", 1), margin = Number(rule, "margin"), patchy = Number(rule, "patchy", -1);
        const auto inside = [&](const Shapes& shapes) {
            return m_plan.Strew(gap, [&](Vec p) { return Any(shapes, p, -margin) && !Any(m_plan.spots, p, 0); });
        };
        const auto onGround = [&](Vec p) { return Uneven(p * 0.4) > patchy && IsFree(p, margin); };
        const std::vector<std::string> arts = Words(rule.attribute("art").value());
        const auto lay = [&](const Line& places) {
            for (Vec p : places) Add(small, arts, p, Number(rule, "small", 0.8), Number(rule, "big", 1.2));
        };
        if (where == "rim") lay(Along(m_plan.roads, gap, margin));
        else if (where == "shore") lay(Along(m_plan.waters, gap, margin));
        else if (where == "ledge") lay(m_plan.ledges);
        else if (where == "foot") lay(m_plan.feet);
        else {
            const auto strew = [&] {
                lay(where == "road"    ? inside(m_plan.roads)
                    : where == "water" ? inside(m_plan.waters)
                                       : m_plan.Strew(gap, onGround));
            };
            strew();
            m_plan.Around(strew);
        }
    }
    return small;
}

MapGrowth::Stamps MapGrowth::Plant() {
    Stamps trees;
    for (XmlNode wood : m_plan.map.children("wood")) {
        m_plan.BeginRule();
        Shapes edge{Area(Points(wood))};
        const std::vector<std::string> arts = Words(wood.attribute("art").value());
        const auto plant = [&] {
            for (Vec p : m_plan.Strew(Number(wood, "gap", 0.8), [&](Vec p) { return edge[0].Holds(p) && CanGrow(p); }))
                Add(trees, arts, p, 0.8, 1.2);
        };
        plant();
        m_plan.LeadOut(edge);
        m_plan.Around(plant);
    }
    return trees;
}
