#pragma once
#include "engine/engine.h"

#include <pugixml.hpp>

// What maps are drawn from. In double precision, so that a map looks the same on every machine.
namespace MapShapes {

constexpr double kStep = 0.1;  // between the points of a smoothed line

struct Vec {
    double x = 0, y = 0;
    Vec operator+(Vec b) const { return {x + b.x, y + b.y}; }
    Vec operator-(Vec b) const { return {x - b.x, y - b.y}; }
    Vec operator*(double k) const { return {x * k, y * k}; }
    operator Vec2() const { return {float(x), float(y)}; }
};
using Line = std::vector<Vec>;
double Length(Vec a);

// A road (a line with a width) or an area (a closed line that runs clockwise).
struct Shape {
    Line line;
    double halfWidth = 0;  // of the width; 0 for an area

    Vec Normal(size_t i) const;  // to the left of the line, which is out of an area
    size_t NearestIndex(Vec p) const;
    double Distance(Vec p) const { return Length(line[NearestIndex(p)] - p); }
    bool Contains(Vec p, double margin = 0) const;
};
using Shapes = std::vector<Shape>;

Shape MakeRoad(const Line& corners, double width);
Shape MakeArea(const Line& corners);
double Noise(Vec p);  // between -1 and 1; it depends on the place alone, so layers stay parallel
// Grown and roughened, without the points that a tight bend folds back.
Line Outline(const Shape& shape, double grow, double rough, Vec shift = {});

// As descriptions write them: "x,y x,y ..."
using XmlNode = pugi::xml_node;
double Number(XmlNode node, const char* name, double fallback = 0);
std::string TextOf(XmlNode node, const char* name);
Line Points(XmlNode node, const char* name = "points");
Vec Point(XmlNode node, const char* name = "at");

}  // namespace MapShapes
