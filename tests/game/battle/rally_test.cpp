#include "../played_screens.h"
#include "battle/battle.h"
#include "battle/enemies/base_enemy.h"
#include "battle/enemies/enemy_spawner.h"
#include "battle/ground_position.h"
#include "battle/heroes/hero_spawner.h"
#include "battle/heroes/percy.h"
#include "battle/towers/ancient_of_fire_skill0.h"
#include "battle/towers/barrack_tower.h"
#include "battle/towers/druid_temple.h"
#include "battle/towers/soldiers/golem_minion.h"
#include "battle_run.h"
#include "ids/enemy_id.h"
#include "picture/camera.h"
#include "picture/map_layout.h"
#include "player/profile.h"
#include "player/progress.h"

#include <gtest/gtest.h>

// The player taps a place at the other end of the map, far out of range.
TEST(Rally, RallyPointsAndDruidGatesStayInRange) {
    PlayerProfile::Unload();
    LocalStorage settings;
    BattleRun run(0, 0.1f, 7, {1280, 720});
    const auto& barracks = *BattleRun::BuildTower(0, 1)->As<BarrackTower>();
    const auto& temple = *BattleRun::BuildTower(1, 2, 3)->As<DruidTemple>();
    const Vec3 gate = temple.spaceHoleRallyModule.rallyPoint, before = barracks.barrackRallyModule.rallyPoint;
    run.Run(1);  // until the camera rests
    const auto send = [&](const char* option, const BaseTower& tower) {
        const Vec3 far = Battle::Current().map->NearestOnRoad(tower.Position() * -1);
        EXPECT_GT(Vec2(far - tower.Position()).Length(), tower.rallyRange2 + 1);
        const Vec2 pixel = Camera::Main()->ToScreen(far);
        EXPECT_EQ(PlayScript(run.program, std::string(option) + "\nrun 0.2\ntap " + std::to_string(int(pixel.x)) + " " +
                                              std::to_string(int(pixel.y)) + "\nrun 0.2\n"),
                  "");
    };
    send("tap TowerPoint_0\ntap Option_3", barracks);
    const Vec3 now = barracks.barrackRallyModule.rallyPoint;
    EXPECT_NE(now, before) << "the rally point moves as far as the range allows";
    EXPECT_LE(Vec2(now - barracks.Position()).Length(), barracks.rallyRange);
    send("tap TowerPoint_1\ntap Option_3", temple);
    EXPECT_EQ(temple.spaceHoleRallyModule.rallyPoint, gate);
    PlayerProfile::Unload();
}

// On this map a tower's range reaches the place where the enemies come in.
TEST(Rally, SoldiersAtTheEdgeOfTheMapFightInThePicture) {
    for (const int branch : {0, 2}) {  // the second barracks' soldiers shoot, too
        BattleRun run(27, 0.1f, 7, {160, 90}, {}, false);
        const MapController& map = *Battle::Current().map;
        auto& barracks = *BattleRun::BuildTower(2, 1, branch ? 3 : 0, branch)->As<BarrackTower>();
        const LaneRef lane = map.GateLane(0, LANE::MID);
        barracks.HandleOnRallyPointChosen(lane->PositionAt(1.4f / lane->length), true);
        run.Run(8);
        BaseEnemy& orc = *EnemySpawner::Instance->GetEnemy(EnemyId::ORC);
        orc.Init(lane);
        orc.SetImmortal(true);
        for (int i = 0; i < 80; ++i) {
            run.Run(0.1f);
            for (const Soldier* soldier : barracks.troops)
                ASSERT_LE(std::abs(soldier->Position().x), map.Layout().size.x / 2) << branch;
        }
        EXPECT_TRUE(orc.target) << branch;
    }
    PlayerProfile::Unload();
}

// On these maps the road passes close to water, tower slots and hidden places.
TEST(Rally, SummonedGolemsStayOnWalkableGround) {
    for (int map : {6, 25}) {
        BattleRun run(map, 0.1f, 7, {160, 90}, {}, false);
        const auto& slots = Battle::Current().map->Slots();
        for (size_t slot = 0; slot < slots.size(); ++slot) BattleRun::BuildTower(slot, 3, 3, 2)->UpgradeSkill(0);
        for (int step = 0; step < 10; ++step) {
            run.Run(0.5f);
            for (size_t slot = 0; slot < slots.size(); ++slot)
                for (const GolemMinion* golem : slots[slot]->myTower->Get<AncientOfFireSkill0>()->activeMinions)
                    EXPECT_TRUE(Battle::Current().map->IsWalkable(golem->Position()))
                        << "map " << map << ", slot " << slot;
        }
        for (TowerSlot* slot : slots) EXPECT_FALSE(slot->myTower->Get<AncientOfFireSkill0>()->activeMinions.empty());
    }
    PlayerProfile::Unload();
}

TEST(Rally, PercysImagesAppearOnWalkableGround) {
    constexpr Vec2 kBank{-6.6f, 2.2f};  // of a river
    BattleRun run(16, 0.1f, 7, {160, 90}, [](BattleSetup& battle) {
        battle.heroes = {3};
        Profile<Progress>().GetHeroItem(3)->GetSkill(0)->level = 3;
    });
    BaseHeroSkill& skill = *HeroSpawner::FindActiveHero(3)->skillModule.PlayerSkill();
    for (int cast = 0; cast < 10; ++cast) {
        skill.PlaySkill(GroundPosition(kBank), {});
        run.Run(1);
    }
    std::vector<Percy*> all;
    HeroSpawner::Instance->GetNode().GetAll(all);
    EXPECT_GT(all.size(), 10u);
    const MapController& map = *Battle::Current().map;
    for (const Percy* image : all) EXPECT_TRUE(map.IsWalkable(image->Position()));

    skill.myHero->OrderMove(GroundPosition(kBank));
    run.Run(10);
    for (const Percy* image : all)
        EXPECT_TRUE(map.IsWalkable(image->movementModule->rallyPoint)) << "they follow Percy";
    PlayerProfile::Unload();
}

// The hero arrives with its back to the gate.
TEST(Rally, RestingHeroesLookTowardsTheNextEnemies) {
    BattleRun run(1, 0.1f, 7, {160, 90}, {}, false);
    const LaneRef lane = Battle::Current().map->GateLane(0, LANE::MID);
    BaseHero& hero = *HeroSpawner::FindActiveHero(0);
    for (const float fraction : {0.25f, 0.75f}) {  // the road leads to the left, then back to the right
        const Vec3 before = lane->PositionAt(fraction - 0.1f), post = lane->PositionAt(fraction);
        ASSERT_GT(std::abs(post.x - before.x), 1);
        for (const Vec3& place : {before, post}) {
            hero.OrderMove(place);
            run.Run(30);
        }
        EXPECT_LT(Vec2(hero.Position() - post).Length(), 0.5f);
        EXPECT_EQ(hero.IsFacingRight(), before.x > post.x) << fraction;
    }
    PlayerProfile::Unload();
}
