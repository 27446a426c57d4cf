#include "../watch/battle_watcher.h"
#include "scripted_player.h"

#include "player/profile.h"

#include <gtest/gtest.h>

// How the first battles end for different styles of play. `make balance` shows all battles.
TEST(PlayStyles, WinAndLoseAsTheirStyleShould) {
    struct Case {
        int map;
        PlayStyle care;
        int leastStars, mostStars;
    };
    for (const Case& one : {Case{0, PlayStyle::BEGINNER, 3, 3},
                            {0, PlayStyle::CAREFUL, 3, 3},
                            {1, PlayStyle::NEWCOMER, 2, 3},
                            {2, PlayStyle::CAREFUL, 2, 3},
                            {4, PlayStyle::CAREFUL, 2, 3},
                            {7, PlayStyle::CAREFUL, 2, 3},
                            {6, PlayStyle::CARELESS, 0, 1},
                            {5, PlayStyle::RANDOM, 0, 2}}) {
        LocalStorage settings;
        PlayerProfile::Unload();
        BattleRun run(one.map, 0.1f, 5, {160, 90}, [&](BattleSetup& battle) {
            const bool isNew = one.care == PlayStyle::NEWCOMER;
            const std::vector<int> heroes = isNew ? std::vector{0} : TypicalProgress::Heroes(one.map);
            TypicalProgress::Grant(one.map, heroes, isNew ? 0 : 3);
            battle.heroes = heroes;
        });
        SetDrawingEnabled(run.program.renderer, false);
        BattleWatcher::Start().situation = "map " + std::to_string(one.map);
        ScriptedPlayer player(run, one.care, 5);
        const BattleReport report = player.Play();
        EXPECT_GE(report.stars, one.leastStars) << "map " << one.map << ", player " << int(one.care);
        EXPECT_LE(report.stars, one.mostStars) << "map " << one.map << ", player " << int(one.care);
        EXPECT_GE(report.minutes, report.stars > 0 ? 3 : 2) << "map " << one.map;
        EXPECT_LE(report.minutes, 9) << "map " << one.map;
        run.RunScreens(0.1f);
    }
    PlayerProfile::Unload();
}
