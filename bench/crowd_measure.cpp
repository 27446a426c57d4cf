// A real battle with 300 units on its roads, drawn in full on one core: frames a second, and the slowest in a hundred;
// then the rules alone with 5,000. Counts allocations, too. `crowd_measure SECONDS` runs longer.
#include "../tests/game/battle/battle_run.h"
#include "battle/camera_controller.h"
#include "picture/camera.h"
#include "units/enemies/base_enemy.h"
#include "units/enemies/enemy_spawner.h"

#include <sched.h>
#include <algorithm>
#include <cstdio>
#include <cstdlib>
#include <ctime>
#include <numeric>

static long allocations = 0;
void* operator new(size_t size) {
    ++allocations;
    if (void* memory = std::malloc(size)) return memory;
    throw std::bad_alloc();
}
void operator delete(void* memory) noexcept { std::free(memory); }
void operator delete(void* memory, size_t) noexcept { std::free(memory); }

static double Now() {  // of this thread alone: others may use the core, too
    timespec time;
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return double(time.tv_sec) * 1e3 + double(time.tv_nsec) * 1e-6;
}

// Spread over the roads, and too strong to die soon.
static void Fill(size_t units) {
    static int next = 0;
    size_t alive = 0;
    for (const Node* node : EnemySpawner::Instance->GetNode().Children()) {
        const auto* enemy = node->Get<BaseEnemy>();
        alive += enemy && node->IsActive() && !enemy->isDead;
    }
    for (; alive < units; ++alive, ++next) {
        // As in large waves, with a boss for a hundred others: bosses fill half the screen.
        static constexpr int kinds[] = {0, 1, 2, 3, 4, 5, 6, 7, 10, 11, 12, 14, 15}, boss = 9;
        BaseEnemy* enemy = EnemySpawner::Instance->GetEnemy(next % 100 == 99 ? boss : kinds[next % 13]);
        if (!enemy) continue;
        enemy->SetUpgradeData(5000, 0, 0, 0, 0);
        const WayPointRef lane = MapController::Instance->GetWayPoint(next % 3, LANE(next / 3 % 3));
        enemy->Init(lane);
        enemy->gate = next % 3;
        EventManager::OnNewEnemySpawned(enemy);
        enemy->FindPoint(int(size_t(next) * 7 % std::max<size_t>(1, lane->points.size() * 3 / 4)), 0.5f, 0.3f);
    }
}

struct Measured {
    double mean, slow, allocations;
};
static Measured Play(BattleRun& run, size_t units, int frames) {
    std::vector<double> times;
    long allocated = 0;
    for (int frame = -240; frame < frames; ++frame) {
        if (frame % 60 == 0) Fill(units);
        const long before = allocations;
        const double begin = Now();
        run.program.Frame(1 / 60.0f);
        if (frame < 0) continue;
        times.push_back(Now() - begin);
        allocated += allocations - before;
    }
    std::sort(times.begin(), times.end());
    return {std::accumulate(times.begin(), times.end(), 0.0) / double(times.size()), times[times.size() * 99 / 100],
            double(allocated) / double(times.size())};
}

int main(int count, char** words) {
    cpu_set_t one;
    CPU_ZERO(&one);
    CPU_SET(0, &one);
    sched_setaffinity(0, sizeof one, &one);
    const int frames = 60 * (count > 1 ? std::atoi(words[1]) : 15);
    BattleRun run(19, 0.1f, 7, {1280, 720});
    run.Data().TotalHealth = 100000000;
    run.Data().SetCurrentHealth(100000000);
    for (size_t slot = 0; slot < MapController::Instance->Slots().size(); ++slot) run.Build(slot, int(slot % 4), 1);
    const Measured drawn = Play(run, 300, frames);
    std::printf("battle_units_300 %.0f\nbattle_slow_frame_ms %.1f\nbattle_allocations %.1f\n", 1000 / drawn.mean,
                drawn.slow, drawn.allocations);
    if (count > 2) SavePng(run.program.renderer, words[2]);
    CameraController::Instance->myCamera->SetEnabled(false);
    const Measured rules = Play(run, 5000, frames / 5);
    std::printf("rules_5000_ms %.2f\nrules_5000_allocations %.1f\n", rules.mean, rules.allocations);
}
