// Measures the longest frames in which something is shown for the first time: opens each screen once, then fights
// battles, with an empty cache of pictures. `first_sight_measure SECONDS MAPS...` fights longer or on other maps, and
// names what the longest frames showed. Counts only the processor time of the game's main thread, on one core, and
// takes the best of three rounds, since other programs may use the machine.
#include "../tests/game/all_screens.h"
#include "../tests/game/battle/scripted_player.h"
#include "picture/background_jobs.h"
#include "player/progress.h"

#include <sched.h>
#include <stdlib.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <cstdio>
#include <ctime>
#include <filesystem>

static double CpuMilliseconds() {
    timespec time;
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return double(time.tv_sec) * 1e3 + double(time.tv_nsec) * 1e-6;
}

// The longest frame for each thing that was shown, and the best of all rounds.
class Frames {
public:
    void RunFrame(Program& program, const std::string& what) {
        const double begin = CpuMilliseconds();
        program.RunFrame(1 / 60.0f);
        double& longest = m_round[what];
        longest = std::max(longest, CpuMilliseconds() - begin);
    }
    // Runs a round in its own process, in which nothing has been shown yet.
    template<class F>
    void RunRound(const F& play) {
        std::FILE* results = std::tmpfile();
        if (const pid_t child = fork(); child == 0) {
            play();
            for (const auto& [what, time] : m_round) std::fprintf(results, "%f %s\n", time, what.c_str());
            std::fflush(results);
            _exit(0);
        } else {
            waitpid(child, nullptr, 0);
        }
        std::rewind(results);
        double time = 0;
        for (char what[100]; std::fscanf(results, "%lf %99[^\n]", &time, what) == 2;) {
            const auto [best, isNew] = m_best.try_emplace(what, time);
            if (!isNew) best->second = std::min(best->second, time);
        }
        std::fclose(results);
    }
    void Print(const char* name, bool isVerbose) const {
        std::vector<std::pair<double, std::string>> all;
        for (const auto& [what, time] : m_best) all.emplace_back(time, what);
        std::ranges::sort(all, std::greater());
        std::printf("%s %.1f\n", name, all.empty() ? 0 : all[0].first);
        for (size_t i = 0; isVerbose && i < std::min<size_t>(all.size(), 15); ++i)
            std::printf("    %6.1f ms  %s\n", all[i].first, all[i].second.c_str());
    }

private:
    std::map<std::string, double> m_round, m_best;
};

static void OpenAllScreens(Frames& frames) {
    const LocalStorage settings;
    Program program(MakeHeadlessRenderer(1280, 720), CONTENT);
    Instantiate(*program.world.templates.Get("Services"), nullptr);
    StartStep::RunAll();
    TypicalProgress::Grant(40, TypicalProgress::Heroes(40));
    ScreenStack& screens = ScreenStack::Instance();
    screens.OpenMain("WorldMap");
    for (int i = 0; i < 60; ++i) frames.RunFrame(program, "WorldMap");
    for (const std::string& screen : AllScreens()) {
        if (screen == "WorldMap" || screen == "ClipPreview") continue;  // a developer's tool
        screens.AddScreen(screen);
        for (int i = 0; i < 30; ++i) frames.RunFrame(program, screen);
        screens.BackToMain();
        for (int i = 0; i < 5; ++i) frames.RunFrame(program, screen + " closes");
        if (screens.MainScreenName() != "WorldMap") screens.OpenMain("WorldMap");
    }
}

static void PlayBattle(Frames& frames, int map, float seconds) {
    BattleRun run(map, 1 / 60.0f, 7, {1280, 720}, [&](BattleSetup& battle) {
        TypicalProgress::Grant(40, TypicalProgress::Heroes(40));
        battle.heroes = TypicalProgress::Heroes(40);
    });
    int frame = 0;
    run.runFrame = [&](float) {
        frames.RunFrame(run.program, "map " + std::to_string(map) + ", second " + std::to_string(frame++ / 60));
    };
    ScriptedPlayer(run, PlayStyle::CAREFUL, 7).Play(seconds);
}

int main(int count, char** words) {
    onError = [](const std::string&) {};  // some screens report that they lack their parameters
    cpu_set_t one;
    CPU_ZERO(&one);
    CPU_SET(sched_getcpu(), &one);
    sched_setaffinity(0, sizeof one, &one);
    BackgroundJobs::isSynchronous = false;
    const bool isVerbose = count > 1;
    const float seconds = isVerbose ? std::strtof(words[1], nullptr) : 40;
    std::vector<int> maps;
    for (int i = 2; i < count; ++i) maps.push_back(std::atoi(words[i]));
    if (maps.empty()) maps = {0, 39};

    Frames screens, fights;
    for (int round = 0; round < 3; ++round) {
        char folder[] = "/tmp/first_sight_XXXXXX";
        if (!mkdtemp(folder)) return 1;
        setenv("XDG_CACHE_HOME", folder, 1);
        screens.RunRound([&] { OpenAllScreens(screens); });
        for (const int map : maps) fights.RunRound([&] { PlayBattle(fights, map, seconds); });
        std::filesystem::remove_all(folder);
    }
    screens.Print("first_opening_ms", isVerbose);
    fights.Print("first_fight_ms", isVerbose);
    return 0;
}
