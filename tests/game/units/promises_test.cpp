#include "battle/tower_point_controller.h"
#include "battle/towers/barrack_tower.h"
#include "battle/towers/soldiers/soldier.h"
#include "battle/towers/tower_spawner.h"
#include "design/units/hero_tables.h"
#include "hero_fixture.h"
#include "player/progress.h"

// What cards and texts promise, measured.

namespace {
struct Promises : testing::Test, HeroField {};
}  // namespace

TEST_F(Promises, ClothesMakeEachHeroHitHarderWithWhatHeHas) {
    for (const auto& skin : Tables::heroSkins) {
        SCOPED_TRACE(skin->heroId);
        HeroProgress progress;
        const HeroStats plain = Tables::heroes[skin->heroId]->StrengthWith(progress).total;
        progress.skin = skin;
        const HeroStats worn = Tables::heroes[skin->heroId]->StrengthWith(progress).total;
        for (const auto damage :
             {&HeroStats::minDamage, &HeroStats::maxDamage, &HeroStats::minRangedDamage, &HeroStats::maxRangedDamage})
            EXPECT_FLOAT_EQ(worn.*damage, plain.*damage > 0 ? plain.*damage + skin->damage : 0);
        EXPECT_FLOAT_EQ(worn.health, plain.health + skin->health);
    }
}

TEST_F(Promises, RunesThatTurnArmourIntoDamageWorkWithEveryBlowAndShot) {
    for (const auto& row : Tables::heroes)
        for (const bool isFar : {false, true}) {
            if (isFar && row->attackRange <= 0) continue;
            SCOPED_TRACE(row->myName + (isFar ? " from afar" : ""));
            BaseHero& hero = Hero(row->id, {float(row->id) * 10, 0});
            BaseEnemy& goblin = Goblin(Vec2(hero.Position()) - Vec2{isFar ? 1.9f : 0.7f, 0}, 1e9f);
            goblin.armor = goblin.resistance = 1e6f;  // plain blows do nothing
            for (const auto runes : {&BaseHeroDataModule::bonusDamageBaseOnArmor,
                                     &BaseHeroDataModule::bonusDamageBaseOnResistance}) {
                hero.dataModule.*runes = {0.5f, 1, (hero.dataModule.*runes).statType};
                const float before = goblin.health;
                Pass(4);
                EXPECT_GT(before - goblin.health, 4e5f);
                (hero.dataModule.*runes).percent = 0;
            }
            goblin.PushEnemy();
            hero.GetNode().SetActive(false);
        }
}

// Of each barracks, then of the elves on loan.
TEST_F(Promises, SoldiersHitAsHardAsTheirCardSays) {
    for (const auto& [line, level, branch] :
         {std::tuple(1, 0, 0), {1, 1, 0}, {1, 2, 0}, {1, 3, 0}, {1, 3, 1}, {1, 3, 2}, {4, 0, 0}}) {
        auto& slot = Node::Make("slot").Add<TowerPointController>();
        auto& tower = *TowerSpawner::GetTower(line, level, branch)->As<BarrackTower>();
        SCOPED_TRACE(tower.GetNode().name);
        tower.numOfSoldier = 1;
        tower.InitTower(&slot);
        if (tower.myRange) tower.myRange->SetRadius(0);  // the archer of the elves has a card of his own
        Soldier& soldier = *tower.troops.at(0);
        soldier.critChance = 0;
        Pass(3);
        BaseEnemy& goblin = Goblin({-0.5f, 0});
        Pass(2);
        const float before = goblin.health;
        int blows = 0;
        for (int frames = 60 * 30; frames > 0; --frames) {
            const bool wasReady = soldier.readyToAttack;
            Pass(1 / 60.0f);
            blows += wasReady && !soldier.readyToAttack;
        }
        EXPECT_GE((before - goblin.health) / float(blows), tower.minDamage);
        EXPECT_LE((before - goblin.health) / float(blows), tower.maxDamage);
        goblin.PushEnemy();
        tower.OnSell();
    }
}

TEST_F(Promises, SoldiersOfEveryHouseStunWithTheLastVioletStep) {
    auto& progress = Profile<Progress>();
    progress.towerUpgradesStarPurple[size_t(UpgradeType::Barrack)].level = 5;
    for (const auto& [line, level, branch] : {std::tuple(1, 0, 0), {1, 3, 2}, {4, 0, 0}}) {
        auto& slot = Node::Make("slot").Add<TowerPointController>();
        auto& tower = *TowerSpawner::GetTower(line, level, branch)->As<BarrackTower>();
        SCOPED_TRACE(tower.GetNode().name);
        tower.InitData();
        tower.InitTower(&slot);
        tower.stunningBlows.attackRate = 1;
        Pass(3);
        BaseEnemy& goblin = Goblin({-0.5f, 0});
        bool isStunned = false;
        for (int i = 0; i < 40 && !isStunned; ++i) Pass(0.1f), isStunned = goblin.IsStun();
        EXPECT_TRUE(isStunned);
        goblin.PushEnemy();
        tower.OnSell();
    }
}
