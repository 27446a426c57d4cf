#pragma once
#include "software_renderer.h"

#include <memory>

// What is drawn together before it reaches the screen: a picture as large as that, of which only the area is used.
struct OffscreenBuffer {
    int width = 0, height = 0;
    SDL_Rect usedArea{};
    SDL_Texture* texture = nullptr;           // on the graphics chip ...
    std::unique_ptr<uint32_t[]> pixels = {};  // ... or here, when there is none
    size_t capacity = 0;                      // of them
    PixelBuffer Pixels() const { return {pixels.get(), width, height, width}; }
    // Not cleared: what is never touched takes no memory, and mostly one figure is drawn here.
    void Reserve(size_t count) {
        if (count > capacity) pixels = std::make_unique_for_overwrite<uint32_t[]>(capacity = count);
    }
    void TrimMemory() { pixels = nullptr, capacity = 0; }
};
