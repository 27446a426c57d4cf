#pragma once
#include "engine/vec.h"

struct SDL_Renderer;
struct SDL_Texture;

// How many of the window's pixels are drawn. With fewer, the frame is stretched to the window, which spares a
// weak graphics chip much of its work. Without a chip all are drawn: the painter keeps most of the last frame, and
// stretching would cost more than it saves.
class Resolution {
public:
    static inline float scale = 1;                 // in each direction
    static Engine::Vec2 DrawnSize(SDL_Renderer*);  // pixels to draw

    // Around all that a frame draws.
    void BeginFrame(SDL_Renderer*);
    void EndFrame(SDL_Renderer*);

private:
    SDL_Texture* m_reduced = nullptr;
};
