#include "map_plan.h"

#include "map_layout.h"

#include <algorithm>
#include <cmath>

using namespace MapShapes;

MapPlan::MapPlan(XmlNode mapNode, XmlNode themeNode)
    : map(mapNode),
      theme(themeNode),
      size{Number(map, "width"), Number(map, "height")},
      sizeWithBorder{size.x + 2 * MapLayout::kBorder.x, size.y + 2 * MapLayout::kBorder.y},
      waters(Areas("water")),
      cliffs(Areas("cliff")),
      m_seed(map.attribute("seed").as_uint(1) * 100),
      m_random(m_seed) {
    for (XmlNode node : map.children("road")) {
        Line corners = Points(node);
        if (node.attribute("joins")) {  // ends on the centre line of the other road
            const Shape& other = roads[node.attribute("joins").as_uint()];
            corners.back() = other.line[other.NearestIndex(corners.back())];
        }
        roads.push_back(MakeRoad(corners, Number(node, "width", 1.7)));
    }
    for (XmlNode node : map.children())
        if (node.attribute("at"))
            reservedSpots.push_back({{Point(node)}, Number(node, "clear", node.attribute("art") ? 0.4 : 0.65)});
}

Shapes MapPlan::Areas(const char* kind) const {
    Shapes shapes;
    for (XmlNode node : map.children(kind)) shapes.push_back(MakeArea(Points(node)));
    return shapes;
}

static constexpr double kExtendFactor = 5;

void MapPlan::ExtendShapes(Shapes& shapes) const {
    const auto extend = [](double at, double half) {
        const double beyond = std::abs(at) - half;
        return beyond > 0 ? std::copysign(half + beyond * kExtendFactor, at) : at;
    };
    for (Shape& shape : shapes)
        for (Vec& p : shape.line) p = {extend(p.x, size.x / 2), extend(p.y, size.y / 2)};
}

// Extends the road in its direction at the battlefield's edge: a bend there would be visible.
template<class Point>
static void ExtendRoad(Vec size, Point from, Point end) {
    const auto isBeyond = [&](Vec p) { return std::abs(p.x) > size.x / 2 || std::abs(p.y) > size.y / 2; };
    const Point edge = std::find_if_not(from, end, isBeyond);
    if (edge != end) std::for_each(from, edge, [&](Vec& p) { p = *edge + (p - *edge) * kExtendFactor; });
}

void MapPlan::ExtendIntoBorder() {
    for (Shapes* shapes : {&waters, &cliffs}) ExtendShapes(*shapes);
    for (Shape& road : roads) {
        ExtendRoad(size, road.line.begin(), road.line.end());
        ExtendRoad(size, road.line.rbegin(), road.line.rend());
    }
}

Line MapPlan::ScatterPoints(double gap, const std::function<bool(Vec)>& allowed) {
    Line places;
    const Vec field = size + Vec{1, 1}, area = m_isForBorder ? sizeWithBorder + Vec{1, 1} : field;
    for (double tries = 20 * size.x * size.y / (gap * gap); tries > 0; --tries) {
        const Vec p{RandomBetween(-0.5, 0.5) * area.x, RandomBetween(-0.5, 0.5) * area.y};
        if (m_isForBorder && std::abs(p.x) < field.x / 2 && std::abs(p.y) < field.y / 2) continue;
        const auto near = [&](Vec q) { return Length({p.x - q.x, (p.y - q.y) * 1.4}) < gap; };
        if (allowed(p) && std::none_of(places.begin(), places.end(), near)) places.push_back(p);
    }
    return places;
}
