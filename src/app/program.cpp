#include "program.h"

#include "base/device.h"
#include "picture/background_jobs.h"
#include "picture/camera.h"
#include "picture/headless.h"

#include <SDL.h>

static Painter& SetFolder(Painter& painter, const std::string& folder) {
    painter.folder = folder;
    return painter;
}

Program::Program(SDL_Renderer* sdlRenderer, const std::string& content, const std::string& language)
    : renderer(sdlRenderer),
      painter(renderer),
      assets(SetFolder(painter, content)),
      ui(painter, int(Resolution::DrawnSize(renderer).x), int(Resolution::DrawnSize(renderer).y)) {
    world.clock.fixedStep = 1 / 60.0f;
    ui.pictures.AddFolder("UI/", "ui/kit");
    ui.pictures.AddFolder("Icons/", "ui/icons");
    ui.pictures.AddFolder("Flags/", "ui/flags");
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
    m_pixels = Resolution::DrawnSize(renderer);
    int width = 0, height = 0;
    SDL_GetWindowSize(window, &width, &height);
    ui.pixelsPerPoint = width > 0 ? m_pixels.x / float(width) : 1;  // mouse positions are in points, not pixels
    ui.Resize(int(m_pixels.x), int(m_pixels.y));
    painter.OnWindowResized();
}

void Program::RunFrame(float seconds) {
    // The player has chosen another resolution, or the picture follows the window only now: where SDL 2 is a layer above
    // SDL 3, it still has its old size when the event for the new one arrives.
    if (m_pixels != Resolution::DrawnSize(renderer)) Resize(SDL_RenderGetWindow(renderer));
    // Each battle has a new camera, so update its screen size every frame.
    if (Camera* camera = Camera::Main()) camera->screenSize = ui.Pixels();
    const bool isDrawing = world.isDrawingEnabled = IsDrawingEnabled(renderer);
    if (isDrawing) BeginFrame();
    constexpr double kPictureBudgetMs = 4;
    BackgroundJobs::Get().RunCompletions(kPictureBudgetMs);
    // Free the pictures of a battle once it has ended.
    static bool hadCamera = false;
    const bool hasCamera = Camera::Main();
    if (hadCamera && !hasCamera) assets.FreeUnused();
    hadCamera = hasCamera;
    const int captured = Device::captureFrameRate;
    world.RunFrame(captured > 0 ? 1 / float(captured) : seconds);
    painter.Flush();
    if (isDrawing) EndFrame();
}

void Program::Redraw() {
    BeginFrame();
    world.Draw();
    painter.Flush();
    EndFrame();
}

void Program::BeginFrame() {
    m_resolution.BeginFrame(renderer);
    painter.BeginFrame();
}

void Program::EndFrame() { m_resolution.EndFrame(renderer); }
