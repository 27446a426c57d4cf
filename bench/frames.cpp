// Milliseconds for a frame of a battle on the whole map: frames [opengl]
#include "../tests/picture/battle_scene.h"

#include "picture/camera.h"
#include "picture/gallery.h"
#include "picture/headless.h"

#include <SDL.h>

#include <algorithm>
#include <chrono>
#include <cstdio>
#include <cstdlib>

static long allocations = 0;
void* operator new(size_t size) {
    ++allocations;
    return std::malloc(size);
}
void operator delete(void* memory) noexcept { std::free(memory); }
void operator delete(void* memory, size_t) noexcept { std::free(memory); }

static double Now() {
    return std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now().time_since_epoch()).count();
}

static SDL_Renderer* MakeOpenGl() {  // through Mesa, for comparison
    SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
    SDL_SetHint(SDL_HINT_RENDER_DRIVER, "opengl");
    SDL_Init(SDL_INIT_VIDEO);
    return SDL_CreateRenderer(SDL_CreateWindow("", 0, 0, 1280, 720, 0), -1, 0);
}

static void Measure(Painter& painter, SDL_Renderer* renderer, const char* what, int fighters, bool shooting,
                    float zoom) {
    const double begin = Now();
    Gallery gallery(painter);
    World world;
    world.templates.AddFolder(TESTS "/picture");
    Camera& camera = Node::Make("Camera").Add<Camera>();
    BattleScene battle(fighters);
    battle.ground->Finish();
    camera.limitTo = battle.ground->Layout().size * 0.5f, camera.limitFrom = camera.limitTo * -1;
    camera.SetZoom(zoom);
    world.Frame(0);
    const double loaded = Now() - begin;
    std::vector<double> all, drawing;
    std::vector<long> allocated;
    for (int frame = 0; frame < 400; ++frame) {
        if (shooting && frame % 20 == 0) battle.Shoot();
        const long before = allocations;
        const double start = Now();
        world.Frame(1 / 60.0f);
        painter.Flush();
        uint32_t pixel;
        const SDL_Rect one{0, 0, 1, 1};  // waits until all is drawn
        SDL_RenderReadPixels(renderer, &one, SDL_PIXELFORMAT_ARGB8888, &pixel, 4);
        const double drawn = Now();
        const long made = allocations - before;
        camera.SetEnabled(false);
        world.Frame(1 / 60.0f);
        const double without = Now() - drawn;
        camera.SetEnabled(true);
        if (frame < 50) continue;
        allocated.push_back(made);
        all.push_back(drawn - start), drawing.push_back(drawn - start - without);
    }
    std::sort(all.begin(), all.end()), std::sort(drawing.begin(), drawing.end());
    std::sort(allocated.begin(), allocated.end());
    std::printf("%-40s %8.2f %8.2f %8.2f %8.0f %8ld\n", what, all[all.size() / 2], all[all.size() * 99 / 100],
                drawing[drawing.size() / 2], loaded, allocated[allocated.size() / 2]);
}

int main(int count, char**) {
    SDL_Renderer* renderer = count > 1 ? MakeOpenGl() : MakeHeadlessRenderer(1280, 720);
    if (!renderer) return 1;
    Painter painter(renderer);
    painter.folder = CONTENT;
    std::printf("%-40s %8s %8s %8s %8s %8s\n", "", "median", "99 %", "drawing", "to load", "new");
    Measure(painter, renderer, "map and 7 towers", 0, false, 0);
    Measure(painter, renderer, "60 fighters, bars, hits, missiles", 60, true, 0);
    Measure(painter, renderer, "300 fighters, bars, hits, missiles", 300, true, 0);
    Measure(painter, renderer, "the same, close", 300, true, 1);
    Measure(painter, renderer, "1,000 fighters, bars, hits, missiles", 1000, true, 0);
}
