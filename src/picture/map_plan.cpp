#include "map_plan.h"

#include "map_layout.h"

#include <algorithm>
#include <cmath>

using namespace MapShapes;

MapPlan::MapPlan(XmlNode mapNode, XmlNode themeNode)
    : map(mapNode),
      theme(themeNode),
      size{Number(map, "width"), Number(map, "height")},
      whole{size.x + 2 * MapLayout::kAround.x, size.y + 2 * MapLayout::kAround.y},
      waters(Areas("water")),
      cliffs(Areas("cliff")),
      m_seed(map.attribute("seed").as_uint(1) * 100),
      m_random(m_seed) {
    for (XmlNode node : map.children("road")) {
        Line corners = Points(node);
        if (node.attribute("joins")) {  // ends in the middle of the other road
            const Shape& other = roads[node.attribute("joins").as_uint()];
            corners.back() = other.line[other.Nearest(corners.back())];
        }
        roads.push_back(Road(corners, Number(node, "width", 1.7)));
    }
    for (XmlNode node : map.children())
        if (node.attribute("at"))
            spots.push_back({{Point(node)}, Number(node, "clear", node.attribute("art") ? 0.4 : 0.65)});
}

Shapes MapPlan::Areas(const char* kind) const {
    Shapes shapes;
    for (XmlNode node : map.children(kind)) shapes.push_back(Area(Points(node)));
    return shapes;
}

static constexpr double kFarther = 5;

void MapPlan::LeadOut(Shapes& shapes) const {
    const auto lead = [](double at, double half) {
        const double beyond = std::abs(at) - half;
        return beyond > 0 ? std::copysign(half + beyond * kFarther, at) : at;
    };
    for (Shape& shape : shapes)
        for (Vec& p : shape.line) p = {lead(p.x, size.x / 2), lead(p.y, size.y / 2)};
}

// A road keeps its direction: enemies come that way, and a bend at the field's edge would show.
template<class Point>
static void LeadRoad(Vec size, Point from, Point end) {
    const auto isBeyond = [&](Vec p) { return std::abs(p.x) > size.x / 2 || std::abs(p.y) > size.y / 2; };
    const Point edge = std::find_if_not(from, end, isBeyond);
    if (edge != end) std::for_each(from, edge, [&](Vec& p) { p = *edge + (p - *edge) * kFarther; });
}

void MapPlan::LeadOn() {
    for (Shapes* shapes : {&waters, &cliffs}) LeadOut(*shapes);
    for (Shape& road : roads) {
        LeadRoad(size, road.line.begin(), road.line.end());
        LeadRoad(size, road.line.rbegin(), road.line.rend());
    }
}

Line MapPlan::Strew(double gap, const std::function<bool(Vec)>& allowed) {
    Line places;
    const Vec field = size + Vec{1, 1}, room = m_isAround ? whole + Vec{1, 1} : field;
    for (double tries = 20 * size.x * size.y / (gap * gap); tries > 0; --tries) {
        const Vec p{Dice(-0.5, 0.5) * room.x, Dice(-0.5, 0.5) * room.y};
        if (m_isAround && std::abs(p.x) < field.x / 2 && std::abs(p.y) < field.y / 2) continue;
        const auto near = [&](Vec q) { return Length({p.x - q.x, (p.y - q.y) * 1.4}) < gap; };
        if (allowed(p) && std::none_of(places.begin(), places.end(), near)) places.push_back(p);
    }
    return places;
}
