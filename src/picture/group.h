#pragma once
#include "software.h"

#include <memory>

// What is drawn together before it reaches the screen: a picture as large as that, of which only the area is used.
struct Group {
    int width = 0, height = 0;
    SDL_Rect area{};
    SDL_Texture* texture = nullptr;           // on the graphics chip ...
    std::unique_ptr<uint32_t[]> pixels = {};  // ... or here, when there is none
    size_t size = 0;                          // of them
    PixelPage Pixels() const { return {pixels.get(), width, height, width}; }
    // Not cleared: what is never touched takes no memory, and mostly one figure is drawn here.
    void MakeRoom(size_t count) {
        if (count > size) pixels = std::make_unique_for_overwrite<uint32_t[]>(size = count);
    }
    void GiveMemoryBack() { pixels = nullptr, size = 0; }
};
