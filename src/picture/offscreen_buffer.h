#pragma once
#include "software_renderer.h"

#include <memory>

// A buffer for a group of drawings that reach the screen as one picture. The painter's buffers are as large as the
// screen, but only `usedArea` is used.
struct OffscreenBuffer {
    int width = 0, height = 0;
    SDL_Rect usedArea{};
    SDL_Texture* texture = nullptr;           // with a graphics chip
    std::unique_ptr<uint32_t[]> pixels = {};  // without a graphics chip
    size_t capacity = 0;                      // size of `pixels`
    PixelBuffer Pixels() const { return {pixels.get(), width, height, width}; }
    // Leaves the pixels uninitialised: untouched memory costs nothing, and most groups contain a single figure.
    void Reserve(size_t count) {
        if (count > capacity) pixels = std::make_unique_for_overwrite<uint32_t[]>(capacity = count);
    }
    void TrimMemory() { pixels = nullptr, capacity = 0; }
};
