#pragma once
#include "engine/vec.h"

#include <algorithm>

// Quadratic and cubic Bezier curves, for t from 0 to 1.
class Bezier {
public:
    using Point = Engine::Vec3;
    static Point GetPoint(const Point& a, const Point& b, const Point& c, float t) {
        t = std::clamp(t, 0.0f, 1.0f);
        return Lerp(Lerp(a, b, t), Lerp(b, c, t), t);
    }
    static Point GetPoint(const Point& a, const Point& b, const Point& c, const Point& d, float t) {
        t = std::clamp(t, 0.0f, 1.0f);
        return Lerp(GetPoint(a, b, c, t), GetPoint(b, c, d, t), t);
    }
    static Point GetFirstDerivative(const Point& a, const Point& b, const Point& c, float t) {
        return Lerp(b - a, c - b, std::clamp(t, 0.0f, 1.0f)) * 2;
    }
    static Point GetFirstDerivative(const Point& a, const Point& b, const Point& c, const Point& d, float t) {
        return GetPoint(b - a, c - b, d - c, t) * 3;
    }

private:
    static Point Lerp(const Point& a, const Point& b, float t) { return a + (b - a) * t; }
};
