#include "battle/tower_point_controller.h"
#include "battle/towers/archer.h"
#include "battle/towers/archer_skills.h"
#include "battle/towers/archer_tower.h"
#include "battle/towers/high_elf_archer.h"
#include "battle/towers/hunter_of_the_moon_archer_tower.h"
#include "battle/towers/tower_spawner.h"
#include "tower_fixture.h"

namespace {
struct TowersOnSlots : TowerTest {
    template<class T = ArcherTower>
    T& Build(Vec2 place, int level = 0, int branch = 0) {
        auto& slot = Node::Make("slot").Add<TowerPointController>();
        BaseTower* tower = TowerSpawner::GetTower(0, level, branch);
        tower->GetNode().SetPosition(place);
        slot.myTower = tower;
        tower->InitTower(&slot);
        BattleNews::NewTowerBuilt.Raise(tower);
        return *tower->As<T>();
    }
};
}  // namespace

TEST_F(TowersOnSlots, APreviewDoesNothingAndComesBack) {
    BaseTower* preview = TowerSpawner::GetTower(0, 0, 0);
    Target& enemy = Make({1, 0}, 100);
    Pass(3);
    EXPECT_FALSE(preview->IsBuilt());
    EXPECT_EQ(enemy.health, 100);
    TowerSpawner::PushTower(preview);
    TowerSpawner::PushTower(preview);
    EXPECT_TRUE(TowerSpawner::TowersActive().empty());
    EXPECT_EQ(TowerSpawner::GetTower(0, 0, 0), preview);
}

TEST_F(TowersOnSlots, ArchersTakeTurnsAtTheirFirstTargetUntilItLeaves) {
    ArcherTower& tower = Build({});
    tower.maxCritChance = 0;
    ASSERT_EQ(tower.myArchers.size(), 2u);
    for (Archer* archer : tower.myArchers) archer->critChance = 0;
    Target& first = Make({1, 0});
    Pass(0.1);
    Target& second = Make({-1, 0});
    Pass(0.1);
    EXPECT_EQ(tower.myArchers[0]->target, &first);
    EXPECT_FALSE(tower.myArchers[1]->target);
    Pass(tower.attackSpeed);
    EXPECT_EQ(tower.myArchers[1]->target, &first);
    Pass(4);
    const float lost = first.maxHealth - first.health;
    EXPECT_GE(lost, 4 * tower.minRangedDamage);
    EXPECT_LE(lost, 6 * tower.maxRangedDamage);
    EXPECT_EQ(second.health, second.maxHealth);

    tower.SetIsStun(true);
    Pass(1);
    const float health = first.health;
    Pass(2);
    EXPECT_EQ(first.health, health);
    tower.SetIsStun(false);
    first.GetNode().SetPosition({50, 0});
    Pass(2);
    EXPECT_LT(second.health, second.maxHealth);
}

TEST_F(TowersOnSlots, AnUpgradeTakesTheSlot) {
    ArcherTower& tower = Build({2, 1});
    TowerPointController* slot = tower.myPoint;
    tower.OnUpgrade(0);
    BaseTower* next = slot->myTower;
    ASSERT_TRUE(next);
    EXPECT_EQ(next->level, 1);
    EXPECT_EQ(next->Position().x, 2);
    EXPECT_EQ(TowerSpawner::TowersActive().size(), 1u);
    next->OnSell();
    EXPECT_TRUE(TowerSpawner::TowersActive().empty());
}

TEST_F(TowersOnSlots, SkillsAreBoughtThreeTimesAndForgottenWithTheTower) {
    ArcherTower& tower = Build({}, 3, 0);
    LearntSkill& skill = tower.mySkills[0];
    for (int i = 0; i < 5; ++i) tower.OnUpgradeSkill(0);
    EXPECT_EQ(skill.level, 2);
    EXPECT_EQ(skill.skill->GetPrice(3), 0);
    tower.OnSell();
    EXPECT_EQ(Build({}, 3, 0).mySkills[0].level, -1);
}

TEST_F(TowersOnSlots, AHunterCountsTheOtherArcherTowers) {
    auto& hunter = Build<HunterOfTheMoonArcherTower>({}, 3, 2);
    ArcherTower& other = Build({5, 0});
    Pass(0.2);
    EXPECT_EQ(hunter.numberTowerArcherActive, 1);
    other.OnSell();
    BattleNews::SellTower.Raise(&other);
    Pass(0.2);
    EXPECT_EQ(hunter.numberTowerArcherActive, 0);

    hunter.OnUpgradeSkill(1);
    Target &one = Make({1, 0}), &two = Make({-1, 0});
    Pass(0.1);
    EXPECT_EQ(hunter.myArchers[0]->target, &one);
    EXPECT_EQ(hunter.myArchers[1]->target, &two);
}

TEST_F(TowersOnSlots, AnOwlCourtHelpsItsNeighboursWhileItStands) {
    ArcherTower &owls = Build({}, 3, 1), &neighbour = Build({1.5f, 0});
    const float range = neighbour.attackRange;
    for (int i = 0; i < 3; ++i) {
        owls.OnUpgradeSkill(1);
        Pass(1);
    }
    const auto* skill = owls.mySkills[1].Learnt<TrueshotAuraSkill>();
    EXPECT_FLOAT_EQ(neighbour.attackRange, range * (1 + skill->rangePercentBonus[2] / 100));
    EXPECT_EQ(neighbour.myArchers[0]->critChance, neighbour.maxCritChance + skill->critChanceBonus[2]);
    owls.OnUpgradeSkill(1);
    owls.OnSell();
    Pass(1.5);
    EXPECT_FLOAT_EQ(neighbour.attackRange, range);
}

TEST_F(TowersOnSlots, ASunlanceBurstIsFasterThanItsArrows) {
    ArcherTower& tower = Build({}, 3, 0);
    Target& enemy = Make({1, 0}, 1e6f);
    tower.OnUpgradeSkill(1);
    Pass(2);
    EXPECT_FALSE(tower.mySkills[1].isReady);
    const auto* skill = tower.mySkills[1].Learnt<ComboShotSkill>();
    EXPECT_GE(enemy.maxHealth - enemy.health, 4 * skill->damagePerShot[0]);
    Pass(skill->cooldown[0] - 2);
    Pass(0.1);
    EXPECT_FALSE(tower.mySkills[1].isReady) << "it shoots again at once";
}

TEST_F(TowersOnSlots, ASunlanceArrowIsNeverWeakerThanAnyOther) {
    ArcherTower& tower = Build({}, 3, 0);
    Target& enemy = Make({1, 0}, 1e6f);  // without resistance
    tower.OnUpgradeSkill(0);
    auto& archer = *tower.myArchers[0]->As<HighElfArcher>();
    archer.target = &enemy;
    tower.canAttack = false;
    archer.DeadAttack();
    Pass(2);
    EXPECT_GE(enemy.maxHealth - enemy.health, archer.minRangedDamage);
}

TEST(TowerSkills, PricesFallFromTheTablesAndTextsNameAllLevels) {
    World world;
    Table::folder = CONTENT "/tables";
    auto& skill = Node::Make("skill").Add<HunterDoubleArrowSkill>();
    skill.ReadSkillData();
    const int price = skill.price[0];
    for (int i = 0; i < 2; ++i) skill.ReducePrice(0.2f);
    EXPECT_EQ(skill.price[0], price - int(0.2f * float(price)));
    EXPECT_EQ(skill.GetUnlockDetails()[0], "50/65/80");
    EXPECT_EQ(BaseSkill::GetUnlockDetails({0.125f, 0.125f, 0.125f}, true), "12");
    EXPECT_EQ(BaseSkill::GetUnlockDetails({2, 3.5f, 4}, false), "2/3.5/4");
    EXPECT_EQ(skill.GetReduceDamage(1, 1, 100), 65);
    EXPECT_EQ(skill.GetReduceDamage(1, 0, 100), 100);
}
