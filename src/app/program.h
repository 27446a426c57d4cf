#pragma once
#include "picture/resolution.h"
#include "picture/scene_assets.h"
#include "ui/ui.h"

struct SDL_Renderer;
struct SDL_Window;

// Everything that a running game needs, with or without a window: renderer, painter, world, screens, texts and
// templates. Only one may exist at a time. Tests of screens and battles create their own.
class Program {
public:
    Program(SDL_Renderer* renderer, const std::string& contentFolder, const std::string& language = "en");
    void RunFrame(float seconds);
    void Redraw();  // draws the current state without advancing it, for screenshots while drawing is disabled
    void Resize(SDL_Window* window);

    SDL_Renderer* renderer;
    Painter painter;  // must outlive the world, whose figures return their pictures to it
    SceneAssets assets;
    World world;
    Ui ui;

private:
    void BeginFrame();
    void EndFrame();
    Resolution m_resolution;
    Vec2 m_pixels = Resolution::DrawnSize(renderer);  // for which the screens are laid out
};
