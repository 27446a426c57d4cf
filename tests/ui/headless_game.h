#pragma once
#include "picture/headless.h"
#include "ui/script_runner.h"
#include "ui/ui.h"

#include <SDL.h>

// A game without a window, for tests, examples and benchmarks.
class HeadlessGame {
public:
    HeadlessGame(int width, int height, const std::string& language = "en", SDL_Renderer* given = nullptr)
        : renderer(given ? given : MakeHeadlessRenderer(width, height)), painter(renderer), ui(painter, width, height) {
        painter.folder = CONTENT;
        ui.pictures.AddFolder("UI/", "ui/kit");
        ui.pictures.AddFolder("Icons/", "ui/icons");
        ui.pictures.AddFolder("Mock/", "../tests/ui/pictures/mock");
        ui.pictures.AddFolder("Shapes/", "../tests/ui/pictures");
        ui.texts.Load(CONTENT "/texts", language);
        world.templates.AddFolder(CONTENT "/screens/shared");
        world.templates.AddFolder(TESTS "/ui/templates");
    }
    Node& OpenScreen(const std::string& name) { return Instantiate(*world.templates.Get(name), nullptr); }
    void RunFrame(float seconds) {
        painter.BeginFrame();
        world.RunFrame(seconds);
        painter.Flush();
    }
    ScriptRunner MakeScriptRunner() {
        return {[this](float seconds) { RunFrame(seconds); },
                [this](const std::string& file) { return SavePng(renderer, file); }};
    }

    SDL_Renderer* renderer;
    Painter painter;
    World world;
    Ui ui;
};
