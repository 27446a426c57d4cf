// Measures how much memory stays in use while a player goes on playing: four maps in one run, with the world map
// between them. Prints the resident megabytes at the end of each battle, and their maximum. `memory_measure WIDTH
// HEIGHT SECONDS FRAME` sets the screen, the length of each battle and that of a frame: 0.1 seconds are quick, 0.0167
// show some more poses of the animations, as players see them.
#include "../tests/game/battle/scripted_player.h"
#include "player/progress.h"

#include <sys/resource.h>

#include <cstdio>

static double ResidentMegabytes() {
    long all = 0, resident = 0;
    if (std::FILE* file = std::fopen("/proc/self/statm", "r")) {
        if (std::fscanf(file, "%ld %ld", &all, &resident) != 2) resident = 0;
        std::fclose(file);
    }
    return double(resident) * 4096 / (1 << 20);
}

int main(int count, char** words) {
    const auto option = [&](int i, float usual) { return count > i ? std::strtof(words[i], nullptr) : usual; };
    const Vec2 screen{option(1, 1280), option(2, 720)};
    const float seconds = option(3, 60);
    BattleRun run(0, option(4, 0.1f), 7, screen, [](BattleSetup& battle) {
        TypicalProgress::Grant(40, TypicalProgress::Heroes(40));
        battle.heroes = TypicalProgress::Heroes(40);
    });
    const auto show = [&](const ScreenTarget& screen) {
        ScreenStack::Instance().OpenMain(screen);
        run.RunScreens(3);
    };
    for (const int map : {0, 10, 20, 39}) {
        if (map > 0) {
            show("WorldMap");
            if (count > 1) std::printf("the world map before: %.0f MB\n", ResidentMegabytes());
            show(BattleSetup{.mapId = map, .heroes = TypicalProgress::Heroes(40)});
            for (int i = 0; i < 600 && !Battle::Current().isLoaded; ++i) run.program.RunFrame(1 / 60.0f);
        }
        ScriptedPlayer(run, PlayStyle::CAREFUL, 7).Play(seconds);
        std::printf("memory_map_%d_mb %.0f\n", map, ResidentMegabytes());
    }
    rusage usage{};
    getrusage(RUSAGE_SELF, &usage);
    std::printf("memory_most_mb %ld\n", usage.ru_maxrss / 1024);
}
