// Lets scripted players fight the campaign's battles and prints the results.
//
//     campaign [MAPS [DIFFICULTIES [PLAYERS [SEEDS [LINES [HERO [STAT]]]]]]]
//     campaign 3-5,9 12 2 4: the careful player in harder battles; 20 0 2 4 1: barracks alone
//
// DIFFICULTIES: 0 to 2; 3 and 4 are the cup on its own maps, 0 to 12, for players who have won 15 and 40 maps. PLAYERS:
// 0 careless, 1 ordinary, 2 careful, 3 beginner, 4 random, 5 newcomer, who has only Bram and no upgrades before map 4.
// LINES of towers: 0 archers, 1 barracks, 2 mages, 3 golems, - none. HERO: the id of the only hero; - for no heroes, +
// for those whom the player would have. STAT: the stat that the cup boosts for two heroes, at the highest level. A
// single battle also prints what the player buys.
#include "../tests/game/battle/scripted_player.h"
#include "../tests/game/online/fake_server.h"
#include "features/cup/cup_hero_boost.h"
#include "features/cup/cup_service.h"
#include "single_core_scope.h"

#include <nlohmann/json.hpp>

#include <sys/wait.h>
#include <unistd.h>
#include <cstdio>
#include <fstream>
#include <optional>
#include <sstream>

namespace {

struct BattleJob {
    int map, difficulty, playStyle, seed;
};

std::string towerLines = "0123";
std::optional<std::vector<int>> team;  // replaces the heroes that the player would have by then
int boostedStat = -1;                  // a StatType, or -1 for none

BattleReport PlayBattle(const BattleJob& job, bool isVerbose) {
    LocalStorage settings;
    const bool isCup = job.difficulty > int(DifficultyType::HELL);
    if (isCup) {
        nlohmann::json rules = nlohmann::json::parse(std::ifstream(CONTENT "/server.json"))["cup"];
        rules["6"] = rules["6"].get<int64_t>() + 60;  // the file has the first second of the first season
        FakeServer::Connect(std::make_shared<CannedResponses>(
            CannedResponses{{"tournament/start", {200, ""}}, {"tournament/get-config", {200, rules.dump()}}}));
        CupService::Instance().FetchRules([](int, bool) {});
        GameClient::WaitForReplies(std::chrono::seconds(5));
    }
    auto processor = std::make_unique<SingleCoreScope>();
    BattleRun run(job.map, 0.1f, uint64_t(job.seed), {160, 90}, [&](BattleSetup& battle) {
        int mapsWon = std::min(40, job.map + 10 * job.difficulty);  // the harder battles are fought later
        if (isCup) mapsWon = job.difficulty == 3 ? 15 : 40;
        const bool isNew = PlayStyle(job.playStyle) == PlayStyle::NEWCOMER;
        const std::vector<int> heroes = team ? *team : isNew ? std::vector{0} : TypicalProgress::Heroes(mapsWon);
        TypicalProgress::Grant(mapsWon, heroes, !isNew ? 3 : mapsWon < 4 ? 0 : 2);
        battle.heroes = heroes;
        battle.difficulty = isCup ? DifficultyType::NIGHTMARE : DifficultyType(job.difficulty);
        if (job.difficulty == int(DifficultyType::HELL)) battle.mode = GameMode::CHALLENGE;
        if (isCup) battle.mode = GameMode::TOURNAMENT, battle.maxItemUses = 3;
        if (isCup && boostedStat >= 0 && heroes.size() > 1) {
            const nlohmann::json form{{"00", {{std::to_string(heroes[0]), 1}, {std::to_string(heroes[1]), 1}}},
                                      {"01", {{std::to_string(boostedStat), 6}}}};
            SavedFields::Read(form, Profile<CupHeroBoost>());
        }
    });
    processor.reset();
    SetDrawingEnabled(run.program.renderer, false);
    ScriptedPlayer player(run, PlayStyle(job.playStyle), uint64_t(job.seed));
    player.printsActions = isVerbose;
    player.towerLines = towerLines;
    constexpr float kLongest = 3600;
    return player.Play(kLongest);
}

// Plays the battle in a child process, since a program has only one world. The returned pipe delivers the report.
int StartProcess(const BattleJob& job) {
    int ends[2];
    if (pipe(ends) != 0) return -1;
    if (fork() == 0) {
        close(ends[0]);
        const BattleReport report = PlayBattle(job, false);
        _exit(write(ends[1], &report, sizeof report) == sizeof report ? 0 : 1);
    }
    close(ends[1]);
    return ends[0];
}

void PrintRow(const BattleJob& job, const std::vector<BattleReport>& reports) {
    constexpr const char* kDifficulties[] = {"normal", "nightmare", "hell", "cup 15", "cup 40"};
    constexpr const char* kPlayers[] = {"careless", "ordinary", "careful", "beginner", "random", "newcomer"};
    const auto mean = [&](auto field) {
        double sum = 0;
        for (const BattleReport& report : reports) sum += double(report.*field);
        return sum / double(reports.size());
    };
    std::string stars;
    for (const BattleReport& report : reports) stars += char('0' + report.stars);
    float alone = 0;
    for (const BattleReport& report : reports) alone = std::max(alone, report.longestSingleEnemy);
    std::printf(
        "%3d  %-10s  %-8s  %-6s  %5.1f  %7.1f  %8.1f  %6.1f  %5.0f  %5.0f  %4.0f%%  %4.0f s  %4.0f s  %5.1f  %6.0f\n",
        job.map, kDifficulties[job.difficulty], kPlayers[job.playStyle], stars.c_str(), mean(&BattleReport::lives),
        mean(&BattleReport::minutes), mean(&BattleReport::purchases) / mean(&BattleReport::minutes),
        mean(&BattleReport::firstBranchMinutes), mean(&BattleReport::goldSpent), mean(&BattleReport::goldLeft),
        100 * mean(&BattleReport::idleShare), mean(&BattleReport::longestCalm), alone, mean(&BattleReport::waves),
        mean(&BattleReport::points));
    std::fflush(stdout);
}

// Reads a list of maps such as "3-5,9".
std::vector<int> ReadMaps(const std::string& text) {
    std::vector<int> maps;
    std::istringstream parts(text);
    for (std::string part; std::getline(parts, part, ',');) {
        const size_t dash = part.find('-');
        const int first = std::atoi(part.c_str());
        const int last = dash == std::string::npos ? first : std::atoi(part.c_str() + dash + 1);
        for (int map = first; map <= last; ++map) maps.push_back(map);
    }
    return maps;
}

}  // namespace

int main(int count, char** words) {
    const std::string maps = count > 1 ? words[1] : "0-39", difficulties = count > 2 ? words[2] : "0",
                      players = count > 3 ? words[3] : "012";
    if (count > 5) towerLines = words[5] == std::string("-") ? "" : words[5];
    if (count > 6 && words[6] != std::string("+"))
        team = words[6] == std::string("-") ? std::vector<int>() : std::vector{std::atoi(words[6])};
    if (count > 7) boostedStat = std::atoi(words[7]);
    const int seeds = count > 4 ? std::atoi(words[4]) : 1;
    std::vector<BattleJob> jobs;
    for (int map : ReadMaps(maps))
        for (char difficulty : difficulties)
            for (char care : players)
                for (int seed = 1; seed <= seeds; ++seed) jobs.push_back({map, difficulty - '0', care - '0', seed});
    std::puts(
        "map  difficulty  player    stars   lives  minutes  buys/min  branch  spent   left  idle  calm    alone   "
        "waves  points");
    std::fflush(stdout);
    if (jobs.size() == 1) return PrintRow(jobs[0], {PlayBattle(jobs[0], true)}), 0;

    constexpr size_t kProcesses = 4;
    std::vector<int> running;
    std::vector<BattleReport> reports;
    for (size_t done = 0; done < jobs.size(); ++done) {
        while (running.size() < std::min(jobs.size(), done + kProcesses))
            running.push_back(StartProcess(jobs[running.size()]));
        BattleReport report;
        if (read(running[done], &report, sizeof report) != sizeof report) {
            std::printf("map %d, difficulty %d, player %d, seed %d: no result\n", jobs[done].map, jobs[done].difficulty,
                        jobs[done].playStyle, jobs[done].seed);
            return 1;
        }
        close(running[done]);
        reports.push_back(report);
        if (int(reports.size()) == seeds) PrintRow(jobs[done], reports), reports.clear();
    }
    while (wait(nullptr) > 0) continue;
    return 0;
}
