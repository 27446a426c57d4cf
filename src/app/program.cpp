#include "program.h"

#include "base/device.h"
#include "picture/camera.h"
#include "picture/errands.h"
#include "picture/headless.h"

#include <SDL.h>

static Painter& WithFolder(Painter& painter, const std::string& folder) {
    painter.folder = folder;
    return painter;
}

Program::Program(SDL_Renderer* given, const std::string& content, const std::string& language)
    : renderer(given),
      painter(renderer),
      gallery(WithFolder(painter, content)),
      ui(painter, int(Resolution::Of(renderer).x), int(Resolution::Of(renderer).y)) {
    world.clock.step = 1 / 60.0f;
    ui.pictures.AddFolder("UI/", "ui/kit");
    ui.pictures.AddFolder("Icons/", "ui/icons");
    ui.pictures.AddFolder("Flags/", "ui/flags");  // of languages
    ui.pictures.AddFolder("Countries/", "ui/countries");
    for (const char* kind : {"items", "runes", "skills", "towers"})
        ui.pictures.AddFolder(std::string("Icons/") + kind + "/", std::string("icons/") + kind);
    ui.pictures.AddFolder("World/", "world");
    ui.pictures.AddFolder("Figures/", "figures");
    ui.pictures.AddFolder("Towers/", "towers");
    ui.pictures.AddPortraits("Portraits/", "figures");
    ui.texts.Load(content + "/texts", language);
    world.templates.AddFolder(content + "/templates");
    world.templates.AddFolder(content + "/screens");
}

void Program::Resize(SDL_Window* window) {
    const Vec2 pixels = Resolution::Of(renderer);
    int width = 0, height = 0;
    SDL_GetWindowSize(window, &width, &height);
    ui.pixelsPerPoint = width > 0 ? pixels.x / float(width) : 1;  // the mouse knows nothing of fine pixels
    ui.Resize(int(pixels.x), int(pixels.y));
}

void Program::Frame(float seconds) {
    if (std::exchange(m_part, Resolution::part) != Resolution::part) Resize(SDL_RenderGetWindow(renderer));
    // Cameras come and go with battles, so each frame tells the one that is there.
    if (Camera* camera = Camera::Main()) camera->screen = ui.Pixels();
    const bool isSeen = world.isSeen = IsSeen(renderer);
    if (isSeen) Begin();
    constexpr double kForPictures = 4;  // milliseconds
    Errands::Get().Deliver(kForPictures);
    // After a battle, when all that it was made of is gone.
    static bool hadCamera = false;
    if (const bool hasCamera = Camera::Main(); std::exchange(hadCamera, hasCamera) && !hasCamera)
        gallery.ForgetUnused();
    const int captured = Device::captureFramerate;
    world.Frame(captured > 0 ? 1 / float(captured) : seconds);
    painter.Flush();
    if (isSeen) End();
}

void Program::Draw() {
    Begin();
    world.Draw();
    painter.Flush();
    End();
}

void Program::Begin() {
    m_resolution.Begin(renderer);
    SDL_SetRenderDrawColor(renderer, 0, 0, 0, 255);
    SDL_RenderClear(renderer);
}

void Program::End() { m_resolution.End(renderer); }
