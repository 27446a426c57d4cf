#pragma once
#include "engine/engine.h"

#include <pugixml.hpp>

// Geometry for painting maps. Uses double precision, so that a map looks the same on every machine.
namespace MapShapes {

constexpr double kStep = 0.1;  // distance between the points of a smoothed line

struct Vec {
    double x = 0, y = 0;
    Vec operator+(Vec b) const { return {x + b.x, y + b.y}; }
    Vec operator-(Vec b) const { return {x - b.x, y - b.y}; }
    Vec operator*(double k) const { return {x * k, y * k}; }
    operator Vec2() const { return {float(x), float(y)}; }
};
using Line = std::vector<Vec>;
double Length(Vec a);

// A road (a line with a width) or an area (a closed line, clockwise).
struct Shape {
    Line line;
    double halfWidth = 0;  // 0 for an area

    Vec Normal(size_t i) const;  // to the left of the line, which is the outside of an area
    size_t NearestIndex(Vec p) const;
    double Distance(Vec p) const { return Length(line[NearestIndex(p)] - p); }
    bool Contains(Vec p, double margin = 0) const;
};
using Shapes = std::vector<Shape>;

Shape MakeRoad(const Line& corners, double width);
Shape MakeArea(const Line& corners);
double Noise(Vec p);  // from -1 to 1; depends only on the position, so that the edges of all layers stay parallel
// Returns the outline, grown and roughened, without the loops that tight bends would cause.
Line Outline(const Shape& shape, double grow, double rough, Vec shift = {});

// Attributes of map files. Points are written as "x,y x,y ..."
using XmlNode = pugi::xml_node;
double Number(XmlNode node, const char* name, double fallback = 0);
std::string TextOf(XmlNode node, const char* name);
Line Points(XmlNode node, const char* name = "points");
Vec Point(XmlNode node, const char* name = "at");

}  // namespace MapShapes
