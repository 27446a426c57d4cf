#include "../played_screens.h"
#include "battle/battle.h"
#include "battle/towers/barrack_tower.h"
#include "battle/towers/druid_temple.h"
#include "battle_run.h"
#include "picture/camera.h"
#include "player/profile.h"

#include <gtest/gtest.h>

// By taps, as a player sends them: the place is at the other end of the map.
TEST(Rally, TroopsStayNearTheirTowerAndAGateOpensNowhereElse) {
    PlayerProfile::Forget();
    Settings settings;
    BattleRun run(0, 0.1f, 7, {1280, 720});
    const auto& barracks = *BattleRun::Build(0, 1)->As<BarrackTower>();
    const auto& temple = *BattleRun::Build(1, 2, 3)->As<DruidTemple>();
    const Vec3 gate = temple.spaceHoleRallyModule.rallyPoint, before = barracks.barrackRallyModule.rallyPoint;
    run.Run(1);  // the camera has come to rest
    const auto send = [&](const char* option, const BaseTower& tower) {
        const Vec3 far = Battle::Now().map->NearestOnRoad(tower.Position() * -1);
        EXPECT_GT(Vec2(far - tower.Position()).Length(), tower.rallyRange2 + 1);
        const Vec2 pixel = Camera::Main()->ToScreen(far);
        EXPECT_EQ(PlayScript(run.program, std::string(option) + "\nrun 0.2\ntap " + std::to_string(int(pixel.x)) + " " +
                                              std::to_string(int(pixel.y)) + "\nrun 0.2\n"),
                  "");
    };
    send("tap TowerPoint_0\ntap Option_3", barracks);
    const Vec3 now = barracks.barrackRallyModule.rallyPoint;
    EXPECT_NE(now, before) << "as near to there as they may";
    EXPECT_LE(Vec2(now - barracks.Position()).Length(), barracks.rallyRange);
    send("tap TowerPoint_1\ntap Option_3", temple);
    EXPECT_EQ(temple.spaceHoleRallyModule.rallyPoint, gate);
    PlayerProfile::Forget();
}
