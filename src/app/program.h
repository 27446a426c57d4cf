#pragma once
#include "picture/resolution.h"
#include "picture/scene_assets.h"
#include "ui/ui.h"

struct SDL_Renderer;
struct SDL_Window;

// What a running game stands on, with or without a window: renderer, painter, world, screens, texts and templates.
// One at a time; tests of whole screens and battles make their own.
class Program {
public:
    Program(SDL_Renderer* renderer, const std::string& contentFolder, const std::string& language = "en");
    void RunFrame(float seconds);  // runs and draws one frame
    void Redraw();                 // the last one again, for somebody who has not seen it
    void Resize(SDL_Window* window);

    SDL_Renderer* renderer;
    Painter painter;  // before the world: figures in the scene give their pictures back to it
    SceneAssets assets;
    World world;
    Ui ui;

private:
    void BeginFrame();  // a frame's drawing
    void EndFrame();
    Resolution m_resolution;
    float m_resolutionPart = 1;
};
