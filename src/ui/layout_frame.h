#pragma once
#include "engine/engine.h"

// The position and look of an object on the screen. The y axis points up in canvas units and down in pixels.
struct LayoutFrame {
    Vec2 right{1, 0}, up{0, -1}, pivot;  // in pixels: one unit to the right, one unit up, and the position of the pivot
    Vec2 low, high;                      // lower left and upper right corner, relative to the pivot, in units
    Vec2 clipFrom{-1e9f, -1e9f}, clipTo{1e9f, 1e9f};  // the visible area, in pixels
    float scale = 1;                                  // pixels per unit, before scaling or rotation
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
    // A rectangle smaller than `minSize` counts as that large, so that fingers can hit small buttons.
    bool Contains(Vec2 pixel, float minSize = 0) const {
        if (pixel.x < clipFrom.x || pixel.y < clipFrom.y || pixel.x >= clipTo.x || pixel.y >= clipTo.y) return false;
        const Vec2 size = Size(), p = FromScreen(pixel) - (low + high) * 0.5f;
        return std::abs(p.x) * 2 <= std::max(size.x, minSize) && std::abs(p.y) * 2 <= std::max(size.y, minSize);
    }
    // Like ToScreen, but rounded to whole pixels for a sharp picture, unless the object is scaled or rotated.
    Vec2 ToPixel(Vec2 point) const {
        const Vec2 at = ToScreen(point);
        const bool isPlain = right == Vec2{scale, 0} && up == Vec2{0, -scale};
        return isPlain ? Vec2{std::round(at.x), std::round(at.y)} : at;
    }
};
