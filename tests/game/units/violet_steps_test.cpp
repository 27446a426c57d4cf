#include "battle/statuses/afflict.h"
#include "battle/tower_point_controller.h"
#include "battle/towers/archer.h"
#include "battle/towers/archer_tower.h"
#include "battle/towers/tower_spawner.h"
#include "blows.h"
#include "design/upgrades/upgrade_tables.h"
#include "hero_fixture.h"
#include "ids/enemy_id.h"
#include "player/progress.h"

// What the violet steps promise, measured. Those of soldiers are tested with the other promises.
namespace {
struct VioletSteps : testing::Test, HeroField {
    void SetUp() override {
        for (Upgrade& line : Profile<Progress>().towerUpgradesStarPurple) line.level = 5;
    }
    // The number {place} in the text of a step.
    static float Told(UpgradeType line, int step, int place = 0) {
        return std::stof(
            Tables::violetUpgrades[int(line)]->GetDescription(step - 1, "{" + std::to_string(place) + "}"));
    }
    static BaseTower& Build(int line, int level, int branch) {
        BaseTower& tower = *TowerSpawner::GetTower(line, level, branch);
        tower.InitData();
        tower.InitTower(&Node::Make("slot").Add<TowerPointController>());
        return tower;
    }
};
}  // namespace

TEST_F(VioletSteps, HeroesShakeOffStunsAndReturnProtected) {
    BaseHero& hero = Hero(0);
    Afflict::Stun(hero, 2);
    Pass(1.95f - Told(UpgradeType::Hero, 3));
    EXPECT_TRUE(hero.IsStun());
    Pass(0.1f);
    EXPECT_FALSE(hero.IsStun());

    Hit(hero, 1e6f);
    for (int i = 0; i < 600 && hero.isDead; ++i) Pass(0.1f);
    const auto suffers = [&] {
        const float before = hero.health;
        Hit(hero, 100);
        Afflict::Stun(hero, 2);
        return before - hero.health;
    };
    Pass(Told(UpgradeType::Hero, 5, 1) - 0.2f);
    EXPECT_FLOAT_EQ(suffers(), 100 - Told(UpgradeType::Hero, 5));
    EXPECT_FALSE(hero.IsStun());
    Pass(0.3f);
    EXPECT_FLOAT_EQ(suffers(), 100);
    EXPECT_TRUE(hero.IsStun());
}

// The mark must last until the slowest mage's next ball, even on bosses, who shake it off in half the time.
TEST_F(VioletSteps, HitsOfEveryMageTowerExplodeInTheirTurn) {
    for (const auto& [level, branch] : {std::pair(0, 0), {1, 0}, {2, 0}, {3, 0}, {3, 1}, {3, 2}}) {
        BaseTower& tower = Build(2, level, branch);
        BaseEnemy& boss = Goblin({-1, 0}, 1e6f, 0, EnemyId::OLD_AVALANCHE);
        boss.resistance = 0;
        const Blows blows;
        Pass(12);
        const size_t turn = size_t(Told(UpgradeType::Mage, 5));
        ASSERT_GT(blows.felt.size(), turn) << tower.GetNode().name;
        EXPECT_FLOAT_EQ(blows.felt[turn], Told(UpgradeType::Mage, 5, 1)) << tower.GetNode().name;
        boss.PushEnemy();
        tower.OnSell();
        Pass(1);
    }
}

TEST_F(VioletSteps, AHitThatKillsExplodesToo) {
    Build(2, 0, 0);
    BaseEnemy &goblin = Goblin({-1, 0}), &neighbour = Goblin({-1.4f, 0});
    const Blows blows;
    while (float(blows.felt.size() + 1) < Told(UpgradeType::Mage, 5)) Pass(0.1f);
    goblin.health = 1;
    while (!goblin.isDead) Pass(0.1f);
    Pass(0.2f);
    EXPECT_FLOAT_EQ(neighbour.maxHealth - neighbour.health, Told(UpgradeType::Mage, 5, 1));
}

TEST_F(VioletSteps, ArchersAndGolemsOfEveryBranchGetFaster) {
    for (const auto& [line, place] : {std::pair(UpgradeType::Archer, 3), {UpgradeType::Golem, 0}})
        for (const auto& [level, branch] : {std::pair(0, 0), {3, 0}, {3, 1}, {3, 2}}) {
            BaseTower& tower = Build(int(line), level, branch);
            BaseEnemy& goblin = Goblin({-1, 0});
            const float plain = tower.attackSpeed, times = line == UpgradeType::Golem ? Told(line, 5, 1) : 1;
            float fastest = plain;
            for (int i = 0; i < 1200; ++i) Pass(0.1f), fastest = std::min<float>(fastest, tower.attackSpeed);
            EXPECT_NEAR(plain / fastest, 1 + times * Told(line, 5, place) / 100, 0.001f) << tower.GetNode().name;
            goblin.PushEnemy();
            tower.OnSell();
            Pass(1);
        }
}
