#include "../played_screens.h"
#include "base/badges.h"
#include "battle/towers/archer.h"
#include "battle/towers/archer_tower.h"
#include "battle/towers/mage.h"
#include "battle/towers/mage_tower.h"
#include "battle/towers/soldiers/soldier.h"
#include "battle/towers/soldiers/soldier_spawner.h"
#include "battle/towers/tower_spawner.h"
#include "battle/towers/upgrade_effects.h"
#include "design/upgrades/power_item_data.h"
#include "features/worldmap/hub_hooks.h"
#include "hud/defeat_advice.h"
#include "screens/screen_stack.h"
#include "ui/toggle_group.h"

// Spends stars by taps.
class Upgrades : public PlayedScreens {
protected:
    void Open(int stars) {
        Profile<Progress>().GetMap(0)->stars = stars;
        Profile<Progress>().SaveSoon();
        Profile<Money>().RefreshData();
        ScreenStack::Instance().OpenMain("UpgradeScene");
        ASSERT_EQ(Play("wait UpgradeScene\nrun 0.5\n"), "");
    }
};

TEST_F(Upgrades, AreBoughtInOrderSavedAndRefunded) {
    Open(3);
    EXPECT_EQ(Play("expect TotalNumber 3 / 3\ntap Step_5\ntap Detail/Buy\nrun 0.3\nexpect TotalNumber 2 / 3\n"), "");
    EXPECT_EQ(Play("tap Step_7\ntap Detail/Buy\nrun 0.3\nexpect TotalNumber 2 / 3\n"), "")
        << "an earlier step is missing";
    saver->SaveMarked();
    PlayerProfile::Unload();
    PlayerProfile::Instance().LoadData();
    PlayerProfile::Instance().RefreshData();
    EXPECT_EQ(Profile<Progress>().GetTowerUpgradeLevel(UpgradeType::Barrack), 1);
    EXPECT_EQ(Profile<Money>().RemainingNormalStars(), 2);
    EXPECT_EQ(Play("tap Detail/Reset\nrun 0.3\nexpect TotalNumber 3 / 3\n"), "");
    EXPECT_EQ(Profile<Progress>().GetTowerUpgradeLevel(UpgradeType::Barrack), 0);
}

TEST_F(Upgrades, RememberTheSelectedStepOfEachTab) {
    Open(3);
    EXPECT_EQ(Play("tap Step_5\ntap Tab_1\nrun 0.3\ntap Tab_0\nrun 0.3\ntap Detail/Buy\nrun 0.3\n"), "");
    EXPECT_EQ(Profile<Progress>().GetTowerUpgradeLevel(UpgradeType::Barrack), 1);
}

TEST_F(Upgrades, OpenAtAStepThatCanBeBought) {
    Profile<Progress>().towerUpgrades[0].level = 1;
    Open(3);
    EXPECT_EQ(Play("tap Detail/Buy\nrun 0.3\nexpect TotalNumber 0 / 3\n"), "");
}

TEST_F(Upgrades, OpenWhereSomethingCanBeBought) {
    const auto tab = [] { return World::Get().Root().Find("Tabs")->Get<ToggleGroup>()->SelectedIndex(); };
    Profile<Progress>().unlockedPowerItemUpgrades[0] = true;
    Profile<Progress>().towerUpgrades[0].level = 2;  // no silver star is left
    Open(6);
    EXPECT_EQ(tab(), 1);
    Profile<Progress>().towerUpgrades[0].level = 0;
    ScreenStack::Instance().OpenMain("WorldMap");
    ASSERT_EQ(Play("wait WorldMap\ngone UpgradeScene\n"), "");
    Open(6);
    EXPECT_EQ(tab(), 0);
}

TEST_F(Upgrades, OfPowerItemsAreUnlockedWithCrystals) {
    Profile<Money>().SetCrystals(30);
    Open(6);
    EXPECT_EQ(Play("tap Tab_1\nrun 0.3\nexpect CrystalNumber 30\ntap Detail/Unlock\nrun 0.3\ngone NotifyPopupScene 5\n"
                   "expect TotalNumber 3 / 3\ntap Detail/Buy\nrun 0.3\nexpect TotalNumber 2 / 3\n"),
              "");
    EXPECT_EQ(Profile<Money>().Crystals(), 0);
    EXPECT_EQ(Profile<Money>().RemainingNormalStars(), 3) << "silver stars are counted separately";
    EXPECT_EQ(Profile<Progress>().GetPowerItemUpgradeLevel(PowerType::Meteor), 1);
    Profile<Progress>().GetMap(3)->stars = 1;  // opens the shop
    ScreenStack::Instance().OpenMain("WorldMap");
    EXPECT_EQ(Play("wait WorldMap\ngone UpgradeScene\n"), "");
    EXPECT_EQ(Play("tap WorldMap/Upgrades\nwait UpgradeScene\nrun 0.5\ntap Tab_1\ntap Step_5\nrun 0.2\n"
                   "tap Detail/Unlock\nwait RequirePopupScene\n"),
              "")
        << "no crystals are left";
    EXPECT_FALSE(Profile<Progress>().unlockedPowerItemUpgrades[1]);
}

TEST_F(Upgrades, HaveABadgeOnlyWhileOneIsAffordable) {
    Profile<Money>().SetCrystals(29);
    Profile<Progress>().GetMap(0)->stars = 4;
    Profile<Progress>().towerUpgrades[0].level = 2;
    Profile<Money>().RefreshData();
    const auto announced = [] {
        HubHooks::UpdateBadges();
        return std::pair(Badges::Count(BadgeType::Upgrade), DefeatAdvice::Available().size());
    };
    EXPECT_EQ(announced(), std::pair(0, size_t(0)))
        << "the only star is gold, and a line of gold upgrades costs too much";
    Profile<Money>().SetCrystals(30);
    EXPECT_EQ(announced(), std::pair(1, size_t(0))) << "nothing for towers";
    Profile<Progress>().towerUpgrades[0].level = 1;
    Profile<Money>().RefreshData();
    EXPECT_EQ(announced(), std::pair(1, size_t(1)));
}

TEST_F(Upgrades, GiveArchersArmorPenetrationAndPoisonAndGolemsStuns) {
    Node::Make("Perks").Add<UpgradeEffects>();
    const auto first = [](BaseTower* tower) -> Archer& { return *tower->As<ArcherTower>()->myArchers[0]; };
    EXPECT_EQ(first(TowerSpawner::GetTower(0, 0, 0)).armorPenetration, 0);
    Profile<Progress>().towerUpgrades[0].level = 3;
    EXPECT_FLOAT_EQ(first(TowerSpawner::GetTower(0, 0, 0)).armorPenetration, 0.2f);
    Profile<Progress>().towerUpgrades[0].level = 5;
    Archer& poisoner = first(TowerSpawner::GetTower(0, 0, 0));
    auto& victim = Node::Make("victim").Add<BaseUnit>();
    victim.maxHealth = 1e6f;
    victim.Init();
    for (int shot = 0; shot < 200 && victim.myEffects.empty(); ++shot)
        poisoner.onDealDamage.Raise({1, DamageType::PHYSICS, AttackType::RANGED, &poisoner, &victim});
    EXPECT_TRUE(victim.HasEffect(21));

    Profile<Progress>().towerUpgrades[3].level = 4;
    BaseTower& golem = *TowerSpawner::GetTower(3, 0, 0);
    for (int rock = 0; rock < 200 && !victim.HasEffect(12); ++rock)
        golem.onDealDamage.Raise({1, DamageType::PHYSICS, AttackType::AOE, &golem, &victim});
    EXPECT_TRUE(victim.HasEffect(12));
}

TEST_F(Upgrades, LastStepsWorkInBattle) {
    Node::Make("Perks").Add<UpgradeEffects>();
    for (Upgrade& line : Profile<Progress>().towerUpgrades) line.level = 5;
    struct Target : BaseUnit {
        bool CanTakeDamage() const override { return true; }
    };
    auto& victim = Node::Make("victim").Add<Target>();
    victim.maxHealth = 1000;
    victim.maxArmor = 100;
    victim.Init();
    BaseTower& mages = *TowerSpawner::GetTower(2, 0, 0);
    BaseUnit& mage = *mages.As<MageTower>()->myMage;
    for (int ball = 0; ball < 9; ++ball) victim.ReceiveAttack({1, DamageType::MAGIC, AttackType::RANGED, &mage});
    EXPECT_FLOAT_EQ(victim.armor, 50) << "10 for each of 5 hits";

    victim.health = 1000;
    victim.armor.Reset(0), victim.resistance.Reset(0);
    BaseTower& golem = *TowerSpawner::GetTower(3, 0, 0);
    victim.ReceiveAttack({100, DamageType::PHYSICS, AttackType::AOE, &golem});
    EXPECT_NEAR(victim.health, 891, 0.1f);

    Soldier& soldier = *SoldierSpawner::GetSoldier(0);
    soldier.maxHealth = 100;
    soldier.BaseUnit::Init();
    soldier.health = 50;
    victim.ReceiveAttack({100, DamageType::PHYSICS, AttackType::MELEE, &soldier});
    EXPECT_NEAR(soldier.health, 80, 0.1f);
}
