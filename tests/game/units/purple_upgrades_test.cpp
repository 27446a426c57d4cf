#include "attack_recorder.h"
#include "battle/statuses/afflict.h"
#include "battle/tower_slot.h"
#include "battle/towers/archer.h"
#include "battle/towers/archer_tower.h"
#include "battle/towers/tower_spawner.h"
#include "design/upgrades/upgrade_tables.h"
#include "ids/enemy_id.h"
#include "player/progress.h"
#include "test_battlefield.h"

// Measures what the texts of the purple upgrades promise. Those of soldiers are tested in promises_test.cpp.
namespace {
struct PurpleUpgrades : testing::Test, TestBattlefield {
    void SetUp() override {
        for (Upgrade& line : Profile<Progress>().purpleTowerUpgrades) line.level = 5;
    }
    // The number {place} in the text of an upgrade.
    static float NumberInText(UpgradeType line, int step, int place = 0) {
        return std::stof(
            Tables::purpleUpgrades[int(line)]->GetDescription(step - 1, "{" + std::to_string(place) + "}"));
    }
    static BaseTower& BuildTower(int line, int level, int branch) {
        BaseTower& tower = *TowerSpawner::GetTower(line, level, branch);
        tower.InitData();
        tower.InitTower(&Node::Make("slot").Add<TowerSlot>());
        return tower;
    }
};
}  // namespace

TEST_F(PurpleUpgrades, HeroesRecoverFasterFromStunsAndReviveProtected) {
    BaseHero& hero = SpawnHero(0);
    Afflict::Stun(hero, 2);
    RunSeconds(1.95f - NumberInText(UpgradeType::Hero, 3));
    EXPECT_TRUE(hero.IsStunned());
    RunSeconds(0.1f);
    EXPECT_FALSE(hero.IsStunned());

    DealDamage(hero, 1e6f);
    for (int i = 0; i < 600 && hero.isDead; ++i) RunSeconds(0.1f);
    const auto damageTaken = [&] {
        const float before = hero.health;
        DealDamage(hero, 100);
        Afflict::Stun(hero, 2);
        return before - hero.health;
    };
    RunSeconds(NumberInText(UpgradeType::Hero, 5, 1) - 0.2f);
    EXPECT_FLOAT_EQ(damageTaken(), 100 - NumberInText(UpgradeType::Hero, 5));
    EXPECT_FALSE(hero.IsStunned());
    RunSeconds(0.3f);
    EXPECT_FLOAT_EQ(damageTaken(), 100);
    EXPECT_TRUE(hero.IsStunned());
}

// The mark on a target must last until the slowest mage's next hit, even on bosses, whose debuffs last half as long.
TEST_F(PurpleUpgrades, HitsOfEveryMageTowerExplodeInTheirTurn) {
    for (const auto& [level, branch] : {std::pair(0, 0), {1, 0}, {2, 0}, {3, 0}, {3, 1}, {3, 2}}) {
        BaseTower& tower = BuildTower(2, level, branch);
        BaseEnemy& boss = SpawnGoblin({-1, 0}, 1e6f, 0, EnemyId::OLD_AVALANCHE);
        boss.resistance = 0;
        const DamageRecorder recorder;
        RunSeconds(12);
        const size_t turn = size_t(NumberInText(UpgradeType::Mage, 5));
        ASSERT_GT(recorder.damages.size(), turn) << tower.GetNode().name;
        EXPECT_FLOAT_EQ(recorder.damages[turn], NumberInText(UpgradeType::Mage, 5, 1)) << tower.GetNode().name;
        boss.ReturnToPool();
        tower.OnSell();
        RunSeconds(1);
    }
}

TEST_F(PurpleUpgrades, AHitThatKillsExplodesToo) {
    BuildTower(2, 0, 0);
    BaseEnemy &goblin = SpawnGoblin({-1, 0}), &neighbour = SpawnGoblin({-1.4f, 0});
    const DamageRecorder recorder;
    while (float(recorder.damages.size() + 1) < NumberInText(UpgradeType::Mage, 5)) RunSeconds(0.1f);
    goblin.health = 1;
    while (!goblin.isDead) RunSeconds(0.1f);
    RunSeconds(0.2f);
    EXPECT_FLOAT_EQ(neighbour.maxHealth - neighbour.health, NumberInText(UpgradeType::Mage, 5, 1));
}

TEST_F(PurpleUpgrades, ArchersAndGolemsOfEveryBranchGetFaster) {
    for (const auto& [line, place] : {std::pair(UpgradeType::Archer, 3), {UpgradeType::Golem, 0}})
        for (const auto& [level, branch] : {std::pair(0, 0), {3, 0}, {3, 1}, {3, 2}}) {
            BaseTower& tower = BuildTower(int(line), level, branch);
            BaseEnemy& goblin = SpawnGoblin({-1, 0});
            const float plain = tower.attackInterval, times = line == UpgradeType::Golem ? NumberInText(line, 5, 1) : 1;
            float fastest = plain;
            for (int i = 0; i < 1200; ++i) RunSeconds(0.1f), fastest = std::min<float>(fastest, tower.attackInterval);
            EXPECT_NEAR(plain / fastest, 1 + times * NumberInText(line, 5, place) / 100, 0.001f)
                << tower.GetNode().name;
            goblin.ReturnToPool();
            tower.OnSell();
            RunSeconds(1);
        }
}
