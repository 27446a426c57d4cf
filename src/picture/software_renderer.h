#pragma once
#include <SDL.h>

#include <cstdint>

// A picture or screen in memory, for drawing without a graphics chip.
struct PixelBuffer {
    uint32_t* pixels = nullptr;  // premultiplied, alpha in the highest byte
    int width = 0, height = 0, stride = 0;
};

// Draws a textured quad. The corners go around it in order. All four have the same colour, which is premultiplied.
void DrawQuad(const PixelBuffer& target, const SDL_Rect& clip, const PixelBuffer& page, const SDL_Vertex* corners);
