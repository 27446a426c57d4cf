#include "battle/statuses/afflict.h"
#include "battle/tower_slot.h"
#include "battle/towers/golem_tower.h"
#include "battle/towers/mage_tower.h"
#include "battle/towers/tower_spawner.h"
#include "tower_fixture.h"

namespace {
struct MagesAndGolems : TowerTest {
    BaseTower& BuildTower(int line, int level = 0) {
        auto& slot = Node::Make("slot").Add<TowerSlot>();
        BaseTower* tower = TowerSpawner::GetTower(line, level, 0);
        slot.myTower = tower;
        tower->InitTower(&slot);
        return *tower;
    }
};
}  // namespace

TEST_F(MagesAndGolems, MagesHitFlyers) {
    for (int level = 0; level < 3; ++level) {
        BaseTower& tower = BuildTower(2, level);
        Target& flyer = MakeTarget({1, 0}, 1000, 0, {UnitType::FLY});
        RunSeconds(2 * tower.maxAttackInterval);
        EXPECT_LE(flyer.health, 1000 - tower.minRangedDamage) << "level " << level;
        flyer.GetNode().Destroy();
        TowerSpawner::ReturnTower(&tower);
        RunSeconds(0.1);
    }
}

TEST_F(MagesAndGolems, FrozenMageTowersAttackAfterwards) {
    for (const int branch : {0, 1, 2}) {
        auto& slot = Node::Make("slot").Add<TowerSlot>();
        BaseTower& tower = *TowerSpawner::GetTower(2, 3, branch);
        tower.InitTower(&slot);
        Target& victim = MakeTarget({1, 0}, 1000);
        RunSeconds(0.2);
        Afflict::Freeze(tower, 3);
        RunSeconds(2.9);
        EXPECT_EQ(victim.health, 1000) << branch;
        RunSeconds(1.2);  // less than a new cast would take
        EXPECT_LT(victim.health, 1000) << branch;
        victim.GetNode().Destroy();
        TowerSpawner::ReturnTower(&tower);
        RunSeconds(0.1);
    }
}

TEST_F(MagesAndGolems, NewGolemsJumpInUnlessTheyMustFight) {
    BaseTower& tower = BuildTower(3);
    RunSeconds(0.1);
    EXPECT_TRUE(tower.myAnim->IsPlaying("born"));
    MakeTarget({1, 0});
    EXPECT_FALSE(BuildTower(3).myAnim->IsPlaying("born")) << "the jump would be visible for a frame";
    RunSeconds(0.1);
    EXPECT_TRUE(tower.myAnim->IsPlaying("attack"));
}

TEST_F(MagesAndGolems, UpgradedGolemsLookWhereTheyLookedBefore) {
    BaseTower& tower = BuildTower(3);
    TowerSlot& slot = *tower.mySlot;
    for (const bool isRight : {true, false}) {
        slot.myTower->SetFacingRight(isRight);
        slot.myTower->UpgradeTo(0);
        EXPECT_EQ(slot.myTower->IsFacingRight(), isRight);
    }
}

TEST_F(MagesAndGolems, GolemsHitWalkersInAnArea) {
    BaseTower& tower = BuildTower(3);
    Target& flyer = MakeTarget({0.8f, 0}, 1000, 0, {UnitType::FLY});
    RunSeconds(2 * tower.maxAttackInterval);
    EXPECT_FALSE(tower.target);
    EXPECT_EQ(flyer.health, 1000);
    Target& aim = MakeTarget({1.5f, 0}, 1000);
    Target& beside = MakeTarget({1.8f, 0.2f}, 1000);
    Target& away = MakeTarget({1.5f, 1.8f}, 1000);
    tower.critChance = 0;
    RunSeconds(2.2);
    EXPECT_LE(aim.health, 1000 - tower.minRangedDamage);
    EXPECT_GT(beside.health, aim.health);
    EXPECT_LT(beside.health, 1000);
    EXPECT_EQ(away.health, 1000);
}
