#include "battle/tower_slot.h"
#include "battle/towers/golem_skills.h"
#include "battle/towers/magnetic_golem_tower.h"
#include "battle/towers/tower_spawner.h"
#include "battle/towers/tree_golem_tower.h"
#include "battle/towers/tree_minion.h"
#include "ids/effect_id.h"
#include "tower_fixture.h"

namespace {
struct GolemBranches : TowerTest {
    template<class T>
    T& BuildTower(int branch) {
        auto& slot = Node::Make("slot").Add<TowerSlot>();
        slot.defaultRallyPoint = {1, 0};
        BaseTower* tower = TowerSpawner::GetTower(3, 3, branch);
        slot.myTower = tower;
        tower->InitTower(&slot);
        tower->critChance = 0;
        return *tower->As<T>();
    }
};
}  // namespace

TEST_F(GolemBranches, SpikesSlowOneEnemyAndKnocksWeakenAllNearby) {
    auto& tower = BuildTower<MagneticGolemTower>(0);
    Target& near = MakeTarget({1, 0}, 1e5f, 0.01f);
    Target& other = MakeTarget({-2, 0}, 1e5f);
    other.maxDamage = other.minDamage = near.maxDamage = near.minDamage = 100;
    other.Init();
    near.Init();
    tower.UpgradeSkill(0);
    RunSeconds(0.9);
    EXPECT_LT(near.health, 1e5f);
    EXPECT_TRUE(near.HasEffect(EffectId::SLOW));
    EXPECT_EQ(other.health, 1e5f) << "a spike hits one place";

    const float before = near.health;
    tower.isSilenced = true;
    tower.UpgradeSkill(1);
    const float knock = tower.mySkills[1].FindUnlocked<GroundSmashSkill>()->damage[0];
    RunSeconds(1.2);
    EXPECT_NEAR(other.health, 1e5f - knock, 0.1f);
    EXPECT_NEAR(near.health, before - knock, 0.1f);
    EXPECT_NEAR(other.maxDamage, 85, 0.1f);
    EXPECT_FALSE(other.HasEffect(EffectId::SLOW));
    RunSeconds(2);  // the spikes go on after the knock
    EXPECT_LT(near.health, before - knock - 30);
    EXPECT_NEAR(other.health, 1e5f - knock, 0.1f);
}

TEST_F(GolemBranches, SeedsWaitAtTheirPointAndBurstAmongEnemies) {
    auto& tower = BuildTower<TreeGolemTower>(1);
    tower.maxMinions = 2;
    tower.UpgradeSkill(0);
    RunSeconds(25);
    ASSERT_EQ(tower.activeMinions.size(), 2u) << "the tower keeps its limit of minions";
    EXPECT_TRUE(tower.isReadyToAttack) << "the tower goes on attacking after throwing seeds";
    for (const TreeMinion* minion : tower.activeMinions) {
        EXPECT_EQ(minion->MyState(), TreeMinion::AI_STATE::IDLE);
        EXPECT_LE(std::abs(minion->Position().x - 1), 0.5f);
        EXPECT_LE(std::abs(minion->Position().y), 0.5f);
    }
    EXPECT_NE(tower.activeMinions[0]->Position().x, tower.activeMinions[1]->Position().x);

    tower.HandleOnRallyPointChosen({0, 9}, false);
    RunSeconds(0.1);
    EXPECT_EQ(tower.activeMinions[0]->MyState(), TreeMinion::AI_STATE::IDLE);
    tower.HandleOnRallyPointChosen({-6, 0}, true);  // out of the tower's own range
    RunSeconds(6);
    for (const TreeMinion* minion : tower.activeMinions) EXPECT_LE(std::abs(minion->Position().x + 6), 0.5f);

    Target& flyer = MakeTarget({-6, 0}, 1000, 0, {UnitType::FLY});
    RunSeconds(1);
    EXPECT_EQ(tower.activeMinions.size(), 2u);
    Target& first = MakeTarget({-6, 0.1f});
    Target& second = MakeTarget({-6, -0.1f});
    RunSeconds(1.5);
    EXPECT_EQ(first.health, 1000 - 2 * 50);
    EXPECT_EQ(second.health, 1000 - 2 * 50);
    EXPECT_TRUE(second.HasEffect(EffectId::SLOW));
    EXPECT_EQ(flyer.health, 1000);
    EXPECT_EQ(tower.activeMinions.size() + tower.inactiveMinions.size(), 2u)
        << "used seeds go back to the tower's pool";
}

TEST_F(GolemBranches, TheFirstRockPoisonsAndTheNextOnesDoNot) {
    auto& tower = BuildTower<TreeGolemTower>(1);
    tower.UpgradeSkill(1);
    Target& aim = MakeTarget({1.5f, 0}, 1e6f);
    RunSeconds(2.2);
    EXPECT_TRUE(aim.HasEffect(EffectId::POISON));
    RunSeconds(4.5);  // another rock has hit, and the poison is over
    EXPECT_FALSE(aim.HasEffect(EffectId::POISON));
    RunSeconds(7);
    EXPECT_TRUE(aim.HasEffect(EffectId::POISON)) << "the skill is ready again";
}

TEST_F(GolemBranches, SoldTowersRemoveTheirSeeds) {
    auto& tower = BuildTower<TreeGolemTower>(1);
    tower.UpgradeSkill(0);
    RunSeconds(3);
    ASSERT_EQ(tower.activeMinions.size(), 1u);
    const TreeMinion& minion = *tower.activeMinions[0];
    tower.OnSell();
    EXPECT_TRUE(tower.activeMinions.empty());
    EXPECT_FALSE(minion.GetNode().IsActive());
}
