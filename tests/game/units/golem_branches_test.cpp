#include "battle/tower_point_controller.h"
#include "battle/towers/magnetic_golem_tower.h"
#include "battle/towers/tower_spawner.h"
#include "battle/towers/tree_golem_tower.h"
#include "battle/towers/tree_minion.h"
#include "ids/effect_id.h"
#include "tower_fixture.h"

namespace {
struct GolemBranches : TowerTest {
    template<class T>
    T& Build(int branch) {
        auto& slot = Node::Make("slot").Add<TowerPointController>();
        slot.defaultPos = {1, 0};
        BaseTower* tower = TowerSpawner::GetTower(3, 3, branch);
        slot.myTower = tower;
        tower->InitTower(&slot);
        tower->critChance = 0;
        return *tower->As<T>();
    }
};
}  // namespace

TEST_F(GolemBranches, SpikesSlowAndAKnockWeakensAllAroundSilencedOrNot) {
    auto& tower = Build<MagneticGolemTower>(0);
    Target& near = Make({1, 0}, 1e5f, 0.01f);
    Target& other = Make({-2, 0}, 1e5f);
    other.maxDamage = other.minDamage = near.maxDamage = near.minDamage = 100;
    other.Init();
    near.Init();
    tower.OnUpgradeSkill(0);
    Pass(0.9);
    EXPECT_LT(near.health, 1e5f);
    EXPECT_TRUE(near.HasEffect(EffectId::SLOW));
    EXPECT_EQ(other.health, 1e5f) << "a spike hits one place";

    const float before = near.health;
    tower.isSilent = true;
    tower.OnUpgradeSkill(1);
    Pass(1.2);
    EXPECT_NEAR(other.health, 1e5f - 70, 0.1f);
    EXPECT_NEAR(near.health, before - 70, 0.1f);
    EXPECT_NEAR(other.maxDamage, 85, 0.1f);
    EXPECT_FALSE(other.HasEffect(EffectId::SLOW));
    Pass(2);  // he goes on with spikes after the knock
    EXPECT_LT(near.health, before - 100);
    EXPECT_NEAR(other.health, 1e5f - 70, 0.1f);
}

TEST_F(GolemBranches, SeedsWaitAtTheirPointAndBurstAmongEnemies) {
    auto& tower = Build<TreeGolemTower>(1);
    tower.maxMinion = 2;
    tower.OnUpgradeSkill(0);
    Pass(25);
    ASSERT_EQ(tower.activeMinion.size(), 2u) << "no more than it may have";
    EXPECT_TRUE(tower.readyToAttack) << "a throw does not end his rocks";
    for (const TreeMinion* minion : tower.activeMinion) {
        EXPECT_EQ(minion->MyAIState(), TreeMinion::AIState::IDLE);
        EXPECT_LE(std::abs(minion->Position().x - 1), 0.5f);
        EXPECT_LE(std::abs(minion->Position().y), 0.5f);
    }
    EXPECT_NE(tower.activeMinion[0]->Position().x, tower.activeMinion[1]->Position().x);

    tower.HandleOnRallyDone({0, 9}, false);
    Pass(0.1);
    EXPECT_EQ(tower.activeMinion[0]->MyAIState(), TreeMinion::AIState::IDLE);
    tower.HandleOnRallyDone({-6, 0}, true);  // where the tower itself does not reach
    Pass(6);
    for (const TreeMinion* minion : tower.activeMinion) EXPECT_LE(std::abs(minion->Position().x + 6), 0.5f);

    Target& flyer = Make({-6, 0}, 1000, 0, {UnitType::FLY});
    Pass(1);
    EXPECT_EQ(tower.activeMinion.size(), 2u);
    Target& first = Make({-6, 0.1f});
    Target& second = Make({-6, -0.1f});
    Pass(1.5);
    EXPECT_EQ(first.health, 1000 - 2 * 50);
    EXPECT_EQ(second.health, 1000 - 2 * 50);
    EXPECT_TRUE(second.HasEffect(EffectId::SLOW));
    EXPECT_EQ(flyer.health, 1000);
    EXPECT_EQ(tower.activeMinion.size() + tower.inactiveMinion.size(), 2u) << "they are thrown again";
}

TEST_F(GolemBranches, TheFirstRockPoisonsAndTheNextOnesDoNot) {
    auto& tower = Build<TreeGolemTower>(1);
    tower.OnUpgradeSkill(1);
    Target& aim = Make({1.5f, 0}, 1e6f);
    Pass(2.2);
    EXPECT_TRUE(aim.HasEffect(EffectId::POISON));
    Pass(4.5);  // another rock has hit, and the poison is over
    EXPECT_FALSE(aim.HasEffect(EffectId::POISON));
    Pass(7);
    EXPECT_TRUE(aim.HasEffect(EffectId::POISON)) << "ready again";
}

TEST_F(GolemBranches, ATowerThatGoesTakesItsSeedsWithIt) {
    auto& tower = Build<TreeGolemTower>(1);
    tower.OnUpgradeSkill(0);
    Pass(3);
    ASSERT_EQ(tower.activeMinion.size(), 1u);
    const TreeMinion& minion = *tower.activeMinion[0];
    tower.OnSell();
    EXPECT_TRUE(tower.activeMinion.empty());
    EXPECT_FALSE(minion.GetNode().IsActive());
}
