#include "scripted_player.h"

#include "player/profile.h"

#include <gtest/gtest.h>

// How the first battles end for people who play differently. `make balance` shows all of them.
TEST(Players, WinWhereTheyShouldAndLoseWhereTheyShould) {
    struct Case {
        int map;
        Care care;
        int leastStars, mostStars;
    };
    for (const Case& one : {Case{0, Care::BEGINNER, 3, 3},
                            {0, Care::CAREFUL, 3, 3},
                            {1, Care::NEWCOMER, 2, 3},
                            {2, Care::CAREFUL, 2, 3},
                            {4, Care::CAREFUL, 2, 3},
                            {7, Care::CAREFUL, 2, 3},
                            {6, Care::CARELESS, 0, 1},
                            {5, Care::RANDOM, 0, 2}}) {
        Settings settings;
        PlayerProfile::Forget();
        BattleRun run(one.map, 0.1f, 5, {160, 90}, [&](BattleSetup& battle) {
            const bool isNew = one.care == Care::NEWCOMER;
            const std::vector<int> heroes = isNew ? std::vector{0} : Belongings::Heroes(one.map);
            Belongings::Grant(one.map, heroes, isNew ? 0 : 3);
            battle.heroes = heroes;
        });
        SetSeen(run.program.renderer, false);
        ScriptedPlayer player(run, one.care, 5);
        const BattleReport report = player.Play();
        EXPECT_GE(report.stars, one.leastStars) << "map " << one.map << ", player " << int(one.care);
        EXPECT_LE(report.stars, one.mostStars) << "map " << one.map << ", player " << int(one.care);
        EXPECT_GE(report.minutes, report.stars > 0 ? 3 : 2) << "map " << one.map;
        EXPECT_LE(report.minutes, 9) << "map " << one.map;
        run.Show(0.1f);
    }
    PlayerProfile::Forget();
}
