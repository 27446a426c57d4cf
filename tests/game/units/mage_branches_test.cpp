#include "battle/statuses/refuses_debuffs.h"
#include "battle/tower_point_controller.h"
#include "battle/towers/fire_master_temple.h"
#include "battle/towers/ice_priestess_mage_tower.h"
#include "battle/towers/ice_priestess_skill1.h"
#include "battle/towers/mage.h"
#include "battle/towers/tower_spawner.h"
#include "tower_fixture.h"

namespace {
struct MageBranches : TowerTest {
    template<class T>
    T& Build(int branch) {
        auto& slot = Node::Make("slot").Add<TowerPointController>();
        auto* tower = static_cast<T*>(TowerSpawner::GetTower(2, 3, branch));
        slot.myTower = tower;
        tower->InitTower(&slot);
        return *tower;
    }
};
}  // namespace

TEST_F(MageBranches, TheBigPotFliesAtWalkersOnlyAndBurnsAllAround) {
    auto& kiln = Build<FireMasterTemple>(1);
    kiln.OnUpgradeSkill(FireMasterTemple::kBigFireBall);
    Target& flyer = Make({1, 0}, 1000, 0, {UnitType::FLY});
    Pass(2);
    EXPECT_LT(flyer.health, 1000);
    EXPECT_TRUE(kiln.mySkills[0].isReady);
    flyer.GetNode().Destroy();
    Target& walker = Make({1.5f, 0});
    Target& beside = Make({1.9f, 0});
    Pass(kiln.attackSpeed + 2);
    EXPECT_FALSE(kiln.mySkills[0].isReady);
    EXPECT_LT(walker.health, 1000);
    EXPECT_LT(beside.health, 1000);
    const float before = walker.health;
    Pass(5);  // and he goes on with plain shots
    EXPECT_LT(walker.health, before - kiln.minRangedDamage);
}

TEST_F(MageBranches, ACasterIsHushedBetweenTwoShotsAtSomebodyElse) {
    auto& kiln = Build<FireMasterTemple>(1);
    kiln.myMage->minRangedDamage = kiln.myMage->maxRangedDamage.Base();  // each shot is like the other
    kiln.myMage->critChance = 0;
    Target& plain = Make({1, 0}, 1e6f);
    Pass(0.1);
    Target& caster = Make({1, 1}, 1e6f, 0, {UnitType::GROUND, UnitType::CASTER});
    const auto shoot = [&] {
        const float before = plain.health;
        Pass(kiln.attackSpeed * 20);
        return before - plain.health;
    };
    const float unlearnt = shoot();
    EXPECT_FALSE(caster.isSilent);
    kiln.OnUpgradeSkill(FireMasterTemple::kSilent);
    Pass(kiln.attackSpeed);
    EXPECT_TRUE(caster.isSilent);
    EXPECT_FALSE(plain.isSilent);
    Pass(4);
    EXPECT_FALSE(caster.isSilent);
    EXPECT_GT(shoot(), unlearnt * 0.93f) << "it costs him no shots";
    EXPECT_EQ(caster.health, 1e6f);
}

TEST_F(MageBranches, NobodyIsHushedWhoWouldNotMind) {
    auto& kiln = Build<FireMasterTemple>(1);
    kiln.OnUpgradeSkill(FireMasterTemple::kSilent);
    Make({1, 1}, 1e6f, 0, {UnitType::GROUND, UnitType::BOSS}).GetNode().Add<RefusesDebuffs>();
    Pass(2);
    EXPECT_TRUE(kiln.mySkills[FireMasterTemple::kSilent].isReady);
}

TEST_F(MageBranches, TheHymnWeakensEnemiesAndHelpsFriendsUntilTheChapelIsGone) {
    auto& chapel = Build<IcePriestessMageTower>(2);
    Target& enemy = Make({1, 0}, 10000, 1e-6f);
    enemy.armor = enemy.resistance = 100;
    Target& ally = Make({-1, 0});
    ally.GetNode().SetLayer(10);
    ally.health = 500;
    ally.attackSpeed = 1;
    Pass(1.5);
    EXPECT_EQ(enemy.armor, 100);
    EXPECT_EQ(ally.health, 500);
    chapel.OnUpgradeSkill(0);
    Pass(3);
    EXPECT_EQ(enemy.armor, 60);
    EXPECT_EQ(enemy.resistance, 60);
    EXPECT_LT(enemy.moveSpeed, enemy.maxMoveSpeed);
    EXPECT_GE(ally.health, 512);
    EXPECT_LT(ally.attackSpeed, 1);
    const SkillDetailsData card = chapel.mySkills[0].skill->GetDetails(0);
    const float healthBefore = ally.health;
    Pass(double(card[5]) * 20);
    EXPECT_NEAR(ally.health - healthBefore, card[1] * 20, card[1]) << "as its card says";
    chapel.OnSell();
    Pass(3);
    EXPECT_EQ(enemy.armor, 100);
    EXPECT_NEAR(ally.attackSpeed, 1, 1e-4);
    const float health = ally.health;
    Pass(2);
    EXPECT_EQ(ally.health, health);
}

TEST_F(MageBranches, ASecondHymnTakesNothingFromABetterOne) {
    Target& enemy = Make({1, 0}, 10000);
    enemy.armor = 100;
    auto& best = Build<IcePriestessMageTower>(2);
    for (int level = 0; level < 3; ++level) best.OnUpgradeSkill(0);
    Pass(0.4);
    Build<IcePriestessMageTower>(2).OnUpgradeSkill(0);
    Pass(2);
    for (int i = 0; i < 20; ++i) {
        EXPECT_EQ(enemy.armor, 20);
        Pass(0.1);
    }
}

TEST_F(MageBranches, TheTenthEnemyBringsTheWhiteSilence) {
    auto& chapel = Build<IcePriestessMageTower>(2);
    chapel.myMage->GetNode().SetActive(false);  // only the burst shall hurt
    std::vector<Target*> enemies;
    for (int i = 0; i < 3; ++i) enemies.push_back(&Make({0.2f * float(i), 1}));
    Pass(0.1);
    chapel.OnUpgradeSkill(1);
    const auto* charge = chapel.GetNode().Get<IcePriestessSkill1>();
    EXPECT_NEAR(charge->Power(), 0.3f, 1e-4);
    for (int i = 3; i < 9; ++i) enemies.push_back(&Make({0.2f * float(i), 1}));
    Pass(0.1);
    EXPECT_NEAR(charge->Power(), 0.9f, 1e-4);
    EXPECT_EQ(enemies[0]->health, 1000);
    enemies.push_back(&Make({0, -1}));
    Pass(0.2);
    EXPECT_EQ(charge->Power(), 0);
    for (const Target* enemy : enemies) {
        EXPECT_EQ(enemy->health, 900);
        EXPECT_TRUE(enemy->IsStun());
    }
    Pass(1.2);
    EXPECT_FALSE(enemies[0]->IsStun());
}
