#include "map_shapes.h"

#include "motion.h"

#include <algorithm>
#include <cmath>

namespace MapShapes {

double Length(Vec a) { return std::sqrt(a.x * a.x + a.y * a.y); }

Vec Shape::Normal(size_t i) const {
    const size_t count = line.size();
    const Vec along = halfWidth > 0 ? line[std::min(i + 1, count - 1)] - line[i > 0 ? i - 1 : 0]
                                    : line[(i + 1) % count] - line[(i + count - 1) % count];
    return Vec{-along.y, along.x} * (1 / std::max(Length(along), 1e-6));
}

size_t Shape::NearestIndex(Vec p) const {
    size_t nearest = 0;
    double smallest = 1e18;
    for (size_t i = 0; i < line.size(); ++i) {
        const Vec offset = line[i] - p;
        const double distance = offset.x * offset.x + offset.y * offset.y;
        if (distance >= smallest) continue;
        smallest = distance;
        nearest = i;
    }
    return nearest;
}

bool Shape::Contains(Vec p, double margin) const {
    if (halfWidth > 0) return Distance(p) < halfWidth + margin;
    bool inside = false;
    for (size_t i = 0, j = line.size() - 1; i < line.size(); j = i++)
        if ((line[i].y > p.y) != (line[j].y > p.y) &&
            p.x < line[i].x + (line[j].x - line[i].x) * (p.y - line[i].y) / (line[j].y - line[i].y))
            inside = !inside;
    return margin < 0 ? inside && Distance(p) > -margin : inside || Distance(p) < margin;
}

// Rounds off the corners: the curve touches the middle of each side.
static Line Smooth(const Line& corners, bool closed) {
    const size_t count = corners.size(), open = closed ? 0 : 1;
    Line curve{closed ? (corners.back() + corners.front()) * 0.5 : corners.front()};
    for (size_t i = open; i + open < count; ++i) {
        const Vec from = curve.back(), corner = corners[i], next = corners[(i + 1) % count];
        const Vec to = !closed && i + 2 == count ? next : (corner + next) * 0.5;
        for (double t = 0.02; t < 1.01; t += 0.02)
            curve.push_back(from * ((1 - t) * (1 - t)) + corner * (2 * t * (1 - t)) + to * (t * t));
    }
    Line even{curve.front()};
    for (Vec p : curve)
        for (double gap = Length(p - even.back()); gap >= kStep; gap -= kStep)
            even.push_back(even.back() + (p - even.back()) * (kStep / gap));
    return even;
}

Shape MakeRoad(const Line& corners, double width) { return {Smooth(corners, false), width / 2}; }

Shape MakeArea(const Line& corners) {
    double turn = 0;
    for (size_t i = 0, j = corners.size() - 1; i < corners.size(); j = i++)
        turn += corners[j].x * corners[i].y - corners[i].x * corners[j].y;
    return {Smooth(turn > 0 ? Line(corners.rbegin(), corners.rend()) : corners, true)};
}

double Noise(Vec p) {
    return 0.45 * std::sin(1.3 * p.x + 2.1 * p.y) + 0.3 * std::sin(3.7 * p.x - 2.9 * p.y + 1) +
           0.25 * std::sin(6.1 * p.x + 7.3 * p.y + 2);
}

Line Outline(const Shape& shape, double grow, double rough, Vec shift) {
    Line result;
    const auto add = [&](size_t i, double side) {
        const Vec out = shape.Normal(i) * side;
        double reach = shape.halfWidth + grow + rough * Noise(shape.line[i] + out * shape.halfWidth);
        while (reach < 0 && shape.Distance(shape.line[i] + out * reach) < -reach - 0.03)
            reach *= 0.9;  // narrow inlets close instead of overlapping
        const Vec p = shape.line[i] + out * reach;
        if (shape.Distance(p) > std::abs(reach) - 0.03) result.push_back(p + shift);
    };
    for (size_t i = 0; i < shape.line.size(); ++i) add(i, 1);
    for (size_t i = shape.halfWidth > 0 ? shape.line.size() : 0; i-- > 0;) add(i, -1);
    return result;
}

double Number(XmlNode node, const char* name, double fallback) { return node.attribute(name).as_double(fallback); }
std::string TextOf(XmlNode node, const char* name) { return node.attribute(name).value(); }

Line Points(XmlNode node, const char* name) {
    Line line;
    for (const std::string& word : SplitWords(node.attribute(name).value()))
        line.push_back({std::strtod(word.c_str(), nullptr), std::strtod(word.c_str() + word.find(',') + 1, nullptr)});
    return line;
}
Vec Point(XmlNode node, const char* name) {
    const Line line = Points(node, name);
    return line.empty() ? Vec{} : line.front();
}

}  // namespace MapShapes
