// Measures the world map while it is dragged, drawn by the processor alone, and how long screens take to reopen.
#include "../tests/game/battle/battle_run.h"
#include "player/profile.h"
#include "player/progress.h"

#include <SDL.h>

#include <chrono>
#include <cstdio>

// Returns the longest and the median time of this many frames, in milliseconds.
static std::pair<double, double> MeasureFrames(Program& program, int count) {
    std::vector<double> times;
    for (int i = 0; i < count; ++i) {
        const auto start = std::chrono::steady_clock::now();
        program.RunFrame(1 / 60.0f);
        times.push_back(std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - start).count());
    }
    std::ranges::sort(times);
    return {times.back(), times[times.size() / 2]};
}

static void MeasureMapDrag(Program& program, Vec2 from, Vec2 to) {
    SDL_Event event{};
    const auto send = [&](uint32_t type, Vec2 at) {
        event.type = type;
        event.button.button = SDL_BUTTON_LEFT;
        (type == SDL_MOUSEMOTION ? event.motion.x : event.button.x) = int(at.x);
        (type == SDL_MOUSEMOTION ? event.motion.y : event.button.y) = int(at.y);
        program.ui.input.Handle(event);
    };
    send(SDL_MOUSEBUTTONDOWN, from);
    std::vector<double> times;
    for (int i = 1; i <= 60; ++i) {
        send(SDL_MOUSEMOTION, from + (to - from) * (float(i) / 60));
        times.push_back(MeasureFrames(program, 1).first);
    }
    send(SDL_MOUSEBUTTONUP, to);
    std::ranges::sort(times);
    std::printf("worldmap_scroll_ms %.1f\nworldmap_scroll_worst_ms %.1f\n", times[30], times[59]);
}

int main() {
    const LocalStorage settings;
    Program program(MakeHeadlessRenderer(1280, 720), CONTENT);
    Instantiate(*program.world.templates.Get("Services"), nullptr);
    StartStep::RunAll();
    for (MapItem& map : Profile<Progress>().maps) map.stars = 4;
    Profile<Progress>().SetSideMapAnimationShown(1);

    ScreenStack& screens = ScreenStack::Instance();
    screens.OpenMain("WorldMap");
    MeasureFrames(program, 120);
    double longest = 0;
    const auto visit = [&](const std::string& name) {
        if (name == "WorldMap") screens.ReopenMain();
        else screens.AddScreen(name);
        const double opening = MeasureFrames(program, 40).first;
        if (name != "WorldMap") screens.Close();
        return std::max(opening, MeasureFrames(program, 40).first);
    };
    for (const char* name : {"WorldMap", "SelectHeroScene", "HeroScene", "UpgradeScene", "EncyclopediaScene",
                             "WorldMapSettingScene", "SelectLanguageScene", "CreditScene", "NewsFeedScene"}) {
        visit(name);
        const double time = visit(name);
        if (time > 100) std::printf("%s takes %.0f ms\n", name, time);
        longest = std::max(longest, time);
    }
    std::printf("open_again_ms %.1f\n", longest);
    MeasureMapDrag(program, {1200, 300}, {100, 300});
}
