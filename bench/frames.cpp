// Measures how many frames per second a battle on the whole map draws, with health bars, hits and missiles. With 300
// fighters also prints the 99th percentile of frame times, zooming included.
#include "../tests/picture/battle_scene.h"

#include "picture/camera.h"
#include "picture/headless.h"
#include "picture/scene_assets.h"
#include "picture/thread_pool.h"

#include <SDL.h>

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <cstdlib>
#include <ctime>
#include <numeric>

// On one core, returns only the processor time of this program, since others may use the core, too.
static double CpuMilliseconds() {
    timespec time;
    clock_gettime(ThreadPool::CoreCount() == 1 ? CLOCK_PROCESS_CPUTIME_ID : CLOCK_MONOTONIC, &time);
    return double(time.tv_sec) * 1e3 + double(time.tv_nsec) * 1e-6;
}

int main(int count, char** words) {
    const int fighters = count > 1 ? std::atoi(words[1]) : 300;
    Painter painter(MakeHeadlessRenderer(1280, 720));
    painter.folder = CONTENT;
    SceneAssets assets(painter);
    World world;
    world.templates.AddFolder(TESTS "/picture");
    Camera& camera = Node::Make("Camera").Add<Camera>();
    BattleScene battle(fighters);
    battle.ground->FinishPainting();
    camera.limitTo = battle.ground->Layout().size * 0.5f, camera.limitFrom = camera.limitTo * -1;

    std::vector<double> still, all;
    for (int frame = 0; frame < 900; ++frame) {
        const bool isZooming = frame % 300 >= 200;
        if (isZooming) camera.SetZoom(1 + 0.8f * std::sin(float(frame % 300 - 200) / 100 * 3.14159f));
        else if (frame % 300 == 0) camera.SetZoom(0);
        if (frame % 20 == 0) battle.ShootAll();
        const double begin = CpuMilliseconds();
        world.RunFrame(1 / 60.0f);
        painter.Flush();
        const double taken = CpuMilliseconds() - begin;
        if (frame < 60) continue;
        all.push_back(taken);
        if (!isZooming) still.push_back(taken);
    }
    std::sort(all.begin(), all.end());
    std::printf("frames_units_%d %.0f\n", fighters,
                1000 * double(still.size()) / std::accumulate(still.begin(), still.end(), 0.0));
    if (fighters == 300) std::printf("slow_frame_ms %.1f\n", all[all.size() * 99 / 100]);
}
