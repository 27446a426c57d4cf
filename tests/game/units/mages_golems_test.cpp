#include "battle/statuses/afflict.h"
#include "battle/tower_point_controller.h"
#include "battle/towers/golem_tower.h"
#include "battle/towers/mage_tower.h"
#include "battle/towers/tower_spawner.h"
#include "tower_fixture.h"

namespace {
struct MagesAndGolems : TowerTest {
    BaseTower& Build(int line, int level = 0) {
        auto& slot = Node::Make("slot").Add<TowerPointController>();
        BaseTower* tower = TowerSpawner::GetTower(line, level, 0);
        slot.myTower = tower;
        tower->InitTower(&slot);
        return *tower;
    }
};
}  // namespace

TEST_F(MagesAndGolems, AMageHurtsWhoeverWalksOrFlies) {
    for (int level = 0; level < 3; ++level) {
        BaseTower& tower = Build(2, level);
        Target& flyer = Make({1, 0}, 1000, 0, {UnitType::FLY});
        Pass(2 * tower.maxAttackSpeed);
        EXPECT_LE(flyer.health, 1000 - tower.minRangedDamage) << "level " << level;
        flyer.GetNode().Destroy();
        TowerSpawner::PushTower(&tower);
        Pass(0.1);
    }
}

TEST_F(MagesAndGolems, TheMageOfAFrozenTowerThrowsWhenItThaws) {
    for (const int branch : {0, 1, 2}) {
        auto& slot = Node::Make("slot").Add<TowerPointController>();
        BaseTower& tower = *TowerSpawner::GetTower(2, 3, branch);
        tower.InitTower(&slot);
        Target& victim = Make({1, 0}, 1000);
        Pass(0.2);
        Afflict::Freeze(tower, 3);
        Pass(2.9);
        EXPECT_EQ(victim.health, 1000) << branch;
        Pass(1.2);  // sooner than a new gesture would bring it
        EXPECT_LT(victim.health, 1000) << branch;
        victim.GetNode().Destroy();
        TowerSpawner::PushTower(&tower);
        Pass(0.1);
    }
}

TEST_F(MagesAndGolems, AGolemThrowsAtThoseOnTheGroundAndHurtsAllAround) {
    BaseTower& tower = Build(3);
    Target& flyer = Make({0.8f, 0}, 1000, 0, {UnitType::FLY});
    Pass(2 * tower.maxAttackSpeed);
    EXPECT_FALSE(tower.target);
    EXPECT_EQ(flyer.health, 1000);
    Target& aim = Make({1.5f, 0}, 1000);
    Target& beside = Make({1.8f, 0.2f}, 1000);
    Target& away = Make({1.5f, 1.8f}, 1000);
    tower.critChance = 0;
    Pass(2.2);
    EXPECT_LE(aim.health, 1000 - tower.minRangedDamage);
    EXPECT_GT(beside.health, aim.health);
    EXPECT_LT(beside.health, 1000);
    EXPECT_EQ(away.health, 1000);
}
