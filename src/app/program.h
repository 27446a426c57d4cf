#pragma once
#include "picture/gallery.h"
#include "picture/resolution.h"
#include "ui/ui.h"

struct SDL_Renderer;
struct SDL_Window;

// What a running game stands on, with or without a window: renderer, painter, world, screens, texts and templates.
// One at a time; tests of whole screens and battles make their own.
class Program {
public:
    Program(SDL_Renderer* renderer, const std::string& contentFolder, const std::string& language = "en");
    void Frame(float seconds);  // runs and draws one frame
    void Draw();                // the last one again, for somebody who has not seen it
    void Resize(SDL_Window* window);

    SDL_Renderer* renderer;
    Painter painter;  // before the world: figures in the scene give their pictures back to it
    Gallery gallery;
    World world;
    Ui ui;

private:
    void Begin();  // a frame's drawing
    void End();
    Resolution m_resolution;
    float m_part = 1;
};
