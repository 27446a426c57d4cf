#pragma once
#include <SDL.h>

#include <cstdint>

// Draws textured quads into memory, for machines without a graphics chip.
struct PixelBuffer {
    uint32_t* pixels = nullptr;  // premultiplied, alpha in the highest byte
    int width = 0, height = 0, stride = 0;
};

// The corners go around the quad in order. Colours are premultiplied and the same at all four corners.
void DrawQuad(const PixelBuffer& target, const SDL_Rect& clip, const PixelBuffer& page, const SDL_Vertex* corners);
