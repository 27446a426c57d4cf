// Measures a real battle with 300 units on its roads and towers in all slots, drawn in full on one core, on a map by
// day and on the last map by night: frames per second, and the 99th percentile of frame times. Then measures the rules
// alone with 5,000 units. The units come from the largest waves of the fullest maps, since no single wave has so many.
// Counts allocations, too. `crowd_measure SECONDS PICTURE PICTURE` runs longer and saves the last frames.
#include "../tests/game/battle/battle_run.h"
#include "battle/enemies/base_enemy.h"
#include "battle/enemies/enemy_spawner.h"
#include "design/game_tables.h"
#include "design/maps/map_waves.h"

#include <sched.h>
#include <algorithm>
#include <cstdio>
#include <cstdlib>
#include <ctime>
#include <numeric>

static long allocations = 0;
[[gnu::noinline]] void* operator new(size_t size) {
    ++allocations;
    if (void* memory = std::malloc(size)) return memory;
    throw std::bad_alloc();
}
[[gnu::noinline]] void operator delete(void* memory) noexcept { std::free(memory); }
[[gnu::noinline]] void operator delete(void* memory, size_t) noexcept { std::free(memory); }

static double CpuMilliseconds() {  // of this thread alone: other programs may use the core, too
    timespec time;
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return double(time.tv_sec) * 1e3 + double(time.tv_nsec) * 1e-6;
}

// The ids of the enemies in the largest wave of each campaign map, fullest maps first. Other modes repeat these waves
// and would fill the crowd with one kind of enemy.
static std::vector<int> LargestWaves(size_t units) {
    const GameTables& data = GameTables::Instance();
    const auto size = [](const auto& wave) { return wave.size(); };
    std::vector<std::vector<EnemySpawnInfo>> largest;
    for (const auto& map : data.mapData) {
        const MapWaves read = MapWaves::Read(map->GetVariant(0), data.configCodex.enemyCount);
        largest.push_back(*std::ranges::max_element(read.waves, {}, size));
    }
    std::ranges::stable_sort(largest, std::greater(), size);
    std::vector<int> ids;
    for (const auto& wave : largest) {
        if (ids.size() >= units) break;
        for (const EnemySpawnInfo& enemy : wave) ids.push_back(enemy.id);
    }
    return ids;
}

// Spreads enemies over the roads until this many are alive. They are too strong to die soon.
static void SpawnEnemies(size_t units, const std::vector<int>& ids) {
    static int next = 0;
    size_t alive = 0;
    for (const Node* node : EnemySpawner::Instance->GetNode().Children()) {
        const auto* enemy = node->Get<BaseEnemy>();
        alive += enemy && node->IsActive() && !enemy->isDead;
    }
    for (; alive < units; ++alive, ++next) {
        BaseEnemy* enemy = EnemySpawner::Instance->GetEnemy(ids[size_t(next) % ids.size()], {.health = 5000});
        if (!enemy) continue;
        const LaneRef lane = Battle::Current().map->GateLane(next % 3, LANE(next / 3 % 3));
        enemy->Init(lane);
        enemy->gate = next % 3;
        enemy->NotifySpawned();
        const size_t point = size_t(next) * 7 % std::max<size_t>(1, lane->points.size() * 3 / 4);
        enemy->PlaceOnLane(int(point), lane->points[point]);
    }
}

struct FrameStatistics {
    double meanMs, slowestPercentMs, allocations;
};
static FrameStatistics PlayFrames(BattleRun& run, size_t units, const std::vector<int>& ids, int frames) {
    std::vector<double> times;
    long allocated = 0;
    for (int frame = -240; frame < frames; ++frame) {
        if (frame % 60 == 0) SpawnEnemies(units, ids);
        const long before = allocations;
        const double begin = CpuMilliseconds();
        run.program.RunFrame(1 / 60.0f);
        if (frame < 0) continue;
        times.push_back(CpuMilliseconds() - begin);
        allocated += allocations - before;
    }
    std::sort(times.begin(), times.end());
    return {std::accumulate(times.begin(), times.end(), 0.0) / double(times.size()), times[times.size() * 99 / 100],
            double(allocated) / double(times.size())};
}

static void MeasureMap(int map, const char* name, int frames, const char* picture, bool hasRules) {
    BattleRun run(map, 0.1f, 7, {1280, 720});
    run.CurrentBattle().resources.maxLives = 100000000;
    run.CurrentBattle().resources.SetLives(100000000);
    for (size_t slot = 0; slot < Battle::Current().map->Slots().size(); ++slot) run.BuildTower(slot, int(slot % 4), 1);
    const std::vector<int> ids = LargestWaves(300);
    const FrameStatistics drawn = PlayFrames(run, 300, ids, frames);
    std::printf("%s_units_300 %.0f\n%s_slow_frame_ms %.1f\n%s_allocations %.1f\n", name, 1000 / drawn.meanMs, name,
                drawn.slowestPercentMs, name, drawn.allocations);
    if (picture) SavePng(run.program.renderer, picture);
    if (!hasRules) return;
    SetDrawingEnabled(run.program.renderer, false);
    const FrameStatistics rules = PlayFrames(run, 5000, ids, frames / 5);
    std::printf("rules_5000_ms %.2f\nrules_5000_allocations %.1f\n", rules.meanMs, rules.allocations);
}

int main(int count, char** words) {
    cpu_set_t one;
    CPU_ZERO(&one);
    CPU_SET(0, &one);
    sched_setaffinity(0, sizeof one, &one);
    const int frames = 60 * (count > 1 ? std::atoi(words[1]) : 15);
    MeasureMap(19, "battle", frames, count > 2 ? words[2] : nullptr, true);
    MeasureMap(39, "night", frames, count > 3 ? words[3] : nullptr, false);
}
