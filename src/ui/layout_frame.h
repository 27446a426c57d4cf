#pragma once
#include "engine/engine.h"

// Where an object stands on the screen, and how it looks there. Canvas units count upwards, pixels downwards.
struct LayoutFrame {
    Vec2 right{1, 0}, up{0, -1}, pivot;  // one unit to the right, one up, and the pivot, in pixels
    Vec2 low, high;                      // the rectangle from lower left to upper right, seen from the pivot
    Vec2 clipFrom{-1e9f, -1e9f}, clipTo{1e9f, 1e9f};  // all that can be seen, in pixels
    float scale = 1;                                  // pixels a unit, where nothing is scaled or turned
    float alpha = 1;
    bool grey = false;

    Vec2 Size() const { return high - low; }
    Vec2 Middle() const { return ToScreen((low + high) * 0.5f); }
    Vec2 ToScreen(Vec2 point) const { return pivot + right * point.x + up * point.y; }
    Vec2 FromScreen(Vec2 pixel) const {
        const Vec2 d = pixel - pivot;
        const float area = Cross(right, up);
        return area != 0 ? Vec2{Cross(d, up) / area, Cross(right, d) / area} : Vec2{1e9f, 1e9f};
    }
    // `reach`: how large the rectangle counts at least.
    bool Contains(Vec2 pixel, float reach = 0) const {
        if (pixel.x < clipFrom.x || pixel.y < clipFrom.y || pixel.x >= clipTo.x || pixel.y >= clipTo.y) return false;
        const Vec2 size = Size(), p = FromScreen(pixel) - (low + high) * 0.5f;
        return std::abs(p.x) * 2 <= std::max(size.x, reach) && std::abs(p.y) * 2 <= std::max(size.y, reach);
    }
    // The same as ToScreen, but a whole pixel, which is sharp, where nothing is scaled or turned.
    Vec2 ToPixel(Vec2 point) const {
        const Vec2 at = ToScreen(point);
        const bool isPlain = right == Vec2{scale, 0} && up == Vec2{0, -scale};
        return isPlain ? Vec2{std::round(at.x), std::round(at.y)} : at;
    }
};
