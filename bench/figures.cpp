// Prints whole battles of scripted players so exactly that two builds can be compared with `diff`:
//
//     figures [MAPS...]      ten maps by default; players, difficulties, seeds and heroes differ from map to map
//
// Numbers are printed with every bit. `trace` is a hash of the health, position, damage, armour, speed and effects of
// all units after each tenth of a second, and of gold and lives: a single different hit changes it.
#include "../tests/game/battle/scripted_player.h"
#include "battle/camera_controller.h"
#include "battle/units/base_unit.h"
#include "picture/camera.h"

#include <sys/wait.h>
#include <unistd.h>
#include <bit>
#include <cstdio>

namespace {

struct BattleTrace {
    uint64_t hash = 14695981039346656037u;
    uint64_t valueCount = 0;
    double healthSum = 0;
    void Add(uint32_t value) { hash = (hash ^ value) * 1099511628211u, ++valueCount; }
    void Add(float value) { Add(std::bit_cast<uint32_t>(value)); }
    void Add(const BaseUnit& unit) {
        const Vec3 place = unit.Position();
        for (const float value :
             {unit.health, place.x, place.y, float(unit.moveSpeed), float(unit.attackInterval), float(unit.armor),
              float(unit.resistance), float(unit.minDamage), float(unit.maxDamage), float(unit.maxRangedDamage),
              float(unit.critChance), float(unit.lifeSteal), float(unit.regenRate)})
            Add(value);
        Add(uint32_t(unit.id) << 16 | uint32_t(unit.myEffects.size()) << 2 | uint32_t(unit.IsStunned()) << 1 |
            unit.isDead);
        healthSum += double(unit.health);
    }
    void Add(const Battle& battle) {
        std::vector<BaseUnit*> units;
        World::Get().Root().GetAll(units);
        for (const BaseUnit* unit : units)
            if (unit->IsActive()) Add(*unit);
        Add(uint32_t(battle.resources.Gold()));
        Add(uint32_t(battle.resources.Lives()));
    }
};

constexpr int kHeroCount = 14;

void PlayBattle(int map, int difficulty, PlayStyle care, uint64_t seed) {
    std::vector<int> team;  // changes from battle to battle, so that all heroes fight
    for (int i = 0; i < 3; ++i) team.push_back((int(seed) * 3 + i) % kHeroCount);
    LocalStorage settings;
    BattleRun run(map, 0.1f, seed, {160, 90}, [&](BattleSetup& battle) {
        const int mapsWon = std::min(40, map + 10 * difficulty);
        TypicalProgress::Grant(mapsWon, team);
        battle.heroes = team;
        battle.difficulty = DifficultyType(difficulty);
    });
    CameraController::Instance->myCamera->SetEnabled(false);
    BattleTrace trace;
    run.runFrame = [&](float seconds) {
        run.program.RunFrame(seconds);
        trace.Add(Battle::Current());
    };
    const BattleReport report = ScriptedPlayer(run, care, seed).Play(1800);
    std::printf(
        "map %d difficulty %d player %d seed %d heroes %d-%d: stars %d lives %d waves %d spent %d purchases %d gold %d "
        "minutes %a idle %a calm %a branch %a health %a values %llu chance %d trace %016llx\n",
        map, difficulty, int(care), int(seed), team.front(), team.back(), report.stars, report.lives, report.waves,
        report.goldSpent, report.purchases, run.CurrentBattle().resources.Gold(), double(report.minutes),
        double(report.idleShare), double(report.longestCalm), double(report.firstBranchMinutes), trace.healthSum,
        static_cast<unsigned long long>(trace.valueCount), Random::Range(0, 1 << 30),
        static_cast<unsigned long long>(trace.hash));
    std::fflush(stdout);
}

}  // namespace

int main(int count, char** words) {
    std::vector<int> maps;
    for (int i = 1; i < count; ++i) maps.push_back(std::atoi(words[i]));
    if (maps.empty()) maps = {0, 4, 8, 13, 17, 21, 26, 30, 35, 39};
    constexpr PlayStyle kPlayers[] = {PlayStyle::CAREFUL, PlayStyle::ORDINARY};
    for (size_t i = 0; i < maps.size(); ++i) {  // each in its own process: a program can have only one world
        if (fork() == 0) {
            PlayBattle(maps[i], int(i % 3), kPlayers[i % 2], 100 + i);
            _exit(0);
        }
        int state = 0;
        if (wait(&state) > 0 && state != 0) return std::printf("map %d: no result\n", maps[i]), 1;
    }
}
