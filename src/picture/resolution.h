#pragma once
#include "engine/vec.h"

struct SDL_Renderer;
struct SDL_Texture;

// Lets a weak graphics chip draw fewer pixels than the window has and stretches the result. Without a graphics chip
// it has no effect: there the painter redraws only what has changed, and stretching would cost more than it saves.
class Resolution {
public:
    static inline float scale = 1;                 // of width and height, up to 1
    static Engine::Vec2 DrawnSize(SDL_Renderer*);  // in pixels

    // Call these before and after drawing a frame.
    void BeginFrame(SDL_Renderer*);
    void EndFrame(SDL_Renderer*);

private:
    SDL_Texture* m_reduced = nullptr;
};
