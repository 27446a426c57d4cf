#include "battle/tower_slot.h"
#include "battle/towers/archer.h"
#include "battle/towers/archer_skills.h"
#include "battle/towers/archer_tower.h"
#include "battle/towers/high_elf_archer.h"
#include "battle/towers/hunter_of_the_moon_archer_tower.h"
#include "battle/towers/ice_priestess_data.h"
#include "battle/towers/tower_spawner.h"
#include "tower_fixture.h"

namespace {
struct TowersOnSlots : TowerTest {
    template<class T = ArcherTower>
    T& BuildTower(Vec2 place, int level = 0, int branch = 0) {
        auto& slot = Node::Make("slot").Add<TowerSlot>();
        BaseTower* tower = TowerSpawner::GetTower(0, level, branch);
        tower->GetNode().SetPosition(place);
        slot.myTower = tower;
        tower->InitTower(&slot);
        BattleEvents::NewTowerBuilt.Raise(tower);
        return *tower->As<T>();
    }
};
}  // namespace

TEST_F(TowersOnSlots, PreviewsDoNothingAndReturnToThePool) {
    BaseTower* preview = TowerSpawner::GetTower(0, 0, 0);
    Target& enemy = MakeTarget({1, 0}, 100);
    RunSeconds(3);
    EXPECT_FALSE(preview->IsBuilt());
    EXPECT_EQ(enemy.health, 100);
    TowerSpawner::ReturnTower(preview);
    TowerSpawner::ReturnTower(preview);
    EXPECT_TRUE(TowerSpawner::ActiveTowers().empty());
    EXPECT_EQ(TowerSpawner::GetTower(0, 0, 0), preview);
}

TEST_F(TowersOnSlots, ArchersTakeTurnsAtTheirFirstTargetUntilItLeaves) {
    ArcherTower& tower = BuildTower({});
    tower.maxCritChance = 0;
    ASSERT_EQ(tower.myArchers.size(), 2u);
    for (Archer* archer : tower.myArchers) archer->critChance = 0;
    Target& first = MakeTarget({1, 0});
    RunSeconds(0.1);
    Target& second = MakeTarget({-1, 0});
    RunSeconds(0.1);
    EXPECT_EQ(tower.myArchers[0]->target, &first);
    EXPECT_FALSE(tower.myArchers[1]->target);
    RunSeconds(tower.attackInterval);
    EXPECT_EQ(tower.myArchers[1]->target, &first);
    RunSeconds(4);
    const float lost = first.maxHealth - first.health;
    EXPECT_GE(lost, 4 * tower.minRangedDamage);
    EXPECT_LE(lost, 6 * tower.maxRangedDamage);
    EXPECT_EQ(second.health, second.maxHealth);

    tower.Stun(3);
    RunSeconds(1);
    const float health = first.health;
    RunSeconds(2);
    EXPECT_EQ(first.health, health);
    tower.RemoveStun();
    first.GetNode().SetPosition({50, 0});
    RunSeconds(2);
    EXPECT_LT(second.health, second.maxHealth);
}

TEST_F(TowersOnSlots, AnUpgradeTakesTheSlot) {
    ArcherTower& tower = BuildTower({2, 1});
    TowerSlot* slot = tower.mySlot;
    tower.UpgradeTo(0);
    BaseTower* next = slot->myTower;
    ASSERT_TRUE(next);
    EXPECT_EQ(next->level, 1);
    EXPECT_EQ(next->Position().x, 2);
    EXPECT_EQ(TowerSpawner::ActiveTowers().size(), 1u);
    next->OnSell();
    EXPECT_TRUE(TowerSpawner::ActiveTowers().empty());
}

TEST_F(TowersOnSlots, SkillsHaveThreeLevelsAndAreLostWithTheTower) {
    ArcherTower& tower = BuildTower({}, 3, 0);
    UnitSkill& skill = tower.mySkills[0];
    for (int i = 0; i < 5; ++i) tower.UpgradeSkill(0);
    EXPECT_EQ(skill.level, 2);
    EXPECT_EQ(skill.skill->GetPrice(3), 0);
    tower.OnSell();
    EXPECT_EQ(BuildTower({}, 3, 0).mySkills[0].level, -1);
}

TEST_F(TowersOnSlots, AHunterCountsTheOtherArcherTowers) {
    auto& hunter = BuildTower<HunterOfTheMoonArcherTower>({}, 3, 2);
    ArcherTower& other = BuildTower({5, 0});
    RunSeconds(0.2);
    EXPECT_EQ(hunter.otherArcherTowerCount, 1);
    other.OnSell();
    BattleEvents::SellTower.Raise(&other);
    RunSeconds(0.2);
    EXPECT_EQ(hunter.otherArcherTowerCount, 0);

    hunter.UpgradeSkill(1);
    Target &one = MakeTarget({1, 0}), &two = MakeTarget({-1, 0});
    RunSeconds(0.1);
    EXPECT_EQ(hunter.myArchers[0]->target, &one);
    EXPECT_EQ(hunter.myArchers[1]->target, &two);
}

TEST_F(TowersOnSlots, AnOwlCourtHelpsItsNeighboursWhileItStands) {
    ArcherTower &owls = BuildTower({}, 3, 1), &neighbour = BuildTower({1.5f, 0});
    const float range = neighbour.attackRange;
    for (int i = 0; i < 3; ++i) {
        owls.UpgradeSkill(1);
        RunSeconds(1);
    }
    const auto* skill = owls.mySkills[1].FindUnlocked<TrueshotAuraSkill>();
    EXPECT_FLOAT_EQ(neighbour.attackRange, range * (1 + skill->rangePercentBonus[2] / 100));
    EXPECT_EQ(neighbour.myArchers[0]->critChance, neighbour.maxCritChance + skill->critChanceBonus[2]);
    owls.UpgradeSkill(1);
    owls.OnSell();
    RunSeconds(1.5);
    EXPECT_FLOAT_EQ(neighbour.attackRange, range);
}

// Otherwise the skill would keep the tower busy with one enemy, while all others walk past.
TEST_F(TowersOnSlots, AnOwlCourtTurnsFromASleeperToTheNextEnemy) {
    ArcherTower& owls = BuildTower({}, 3, 1);
    owls.UpgradeSkill(0);
    Target& first = MakeTarget({1, 0}, 1e6f);
    RunSeconds(0.1);
    Target& second = MakeTarget({-1, 0}, 1e6f);
    for (int i = 0; i < 300 && !first.IsStunned(); ++i) RunSeconds(0.2);
    ASSERT_TRUE(first.IsStunned());
    EXPECT_EQ(owls.target, &second);
}

TEST_F(TowersOnSlots, AnOwlCourtKeepsShootingAtAnEnemyThatResistsSleep) {
    ArcherTower& owls = BuildTower({}, 3, 1);
    for (int i = 0; i < kSkillLevels; ++i) owls.UpgradeSkill(0);
    Target& awake = MakeTarget({1, 0}, 1e6f);
    awake.AddDebuffImmunity();
    RunSeconds(0.1);
    MakeTarget({-1, 0}, 1e6f);
    RunSeconds(30);
    EXPECT_EQ(owls.target, &awake);
}

TEST_F(TowersOnSlots, ASunlanceBurstIsFasterThanItsArrows) {
    ArcherTower& tower = BuildTower({}, 3, 0);
    Target& enemy = MakeTarget({1, 0}, 1e6f);
    tower.UpgradeSkill(1);
    RunSeconds(2);
    EXPECT_FALSE(tower.mySkills[1].isReady);
    const auto* skill = tower.mySkills[1].FindUnlocked<ComboShotSkill>();
    EXPECT_GE(enemy.maxHealth - enemy.health, 4 * skill->damagePerShot[0]);
    RunSeconds(skill->cooldown[0] - 2);
    RunSeconds(0.1);
    EXPECT_FALSE(tower.mySkills[1].isReady) << "the burst is used again at once";
}

TEST_F(TowersOnSlots, SunlanceArrowsDealAtLeastNormalDamage) {
    ArcherTower& tower = BuildTower({}, 3, 0);
    Target& enemy = MakeTarget({1, 0}, 1e6f);  // without resistance
    tower.UpgradeSkill(0);
    auto& archer = *tower.myArchers[0]->As<HighElfArcher>();
    archer.target = &enemy;
    tower.canAttack = false;
    archer.ResistanceAttack();
    RunSeconds(2);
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
    EXPECT_EQ(skill.GetUnlockDetails()[0], "25/35/45");
    EXPECT_EQ(BaseSkill::FormatLevels({0.125f, 0.125f, 0.125f}, true), "12");
    EXPECT_EQ(BaseSkill::FormatLevels({2, 3.5f, 4}, false), "2/3.5/4");
    EXPECT_FLOAT_EQ(skill.DamageOfArcher(1, 1, 100), 35);
    EXPECT_EQ(skill.DamageOfArcher(1, 0, 100), 100);
}

TEST(TowerSkills, TextsHaveTheLanguagesComma) {
    World world;
    Texts texts;
    texts.Load(CONTENT "/texts", "de");
    EXPECT_EQ(Node::Make("skill").Add<IcePriestessSkill0Data>().GetUnlockDetails()[5], "0,9");
    texts.Load(CONTENT "/texts", "en");
}
