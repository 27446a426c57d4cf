#include "attack_recorder.h"
#include "battle/tower_slot.h"
#include "battle/towers/archer.h"
#include "battle/towers/archer_tower.h"
#include "battle/towers/barrack_tower.h"
#include "battle/towers/mage.h"
#include "battle/towers/mage_tower.h"
#include "battle/towers/soldiers/soldier.h"
#include "battle/towers/tower_spawner.h"
#include "design/units/hero_tables.h"
#include "player/progress.h"
#include "test_battlefield.h"

// Measures whether cards and texts are right. Skills of heroes are tested in skill_promises_test.cpp.

namespace {
struct Promises : testing::Test, TestBattlefield {};
}  // namespace

TEST_F(Promises, SkinsRaiseTheDamageOfAHerosOwnAttacks) {
    for (const auto& skin : Tables::heroSkins) {
        SCOPED_TRACE(skin->heroId);
        HeroProgress progress;
        const HeroStats plain = Tables::heroes[skin->heroId]->ComputeStats(progress).total;
        progress.skin = skin;
        const HeroStats dressed = Tables::heroes[skin->heroId]->ComputeStats(progress).total;
        for (const auto damage :
             {&HeroStats::minDamage, &HeroStats::maxDamage, &HeroStats::minRangedDamage, &HeroStats::maxRangedDamage})
            EXPECT_FLOAT_EQ(dressed.*damage, plain.*damage > 0 ? plain.*damage + skin->damage : 0);
        EXPECT_FLOAT_EQ(dressed.health, plain.health + skin->health);
    }
}

// The runes Rust, Hex, Keen Edge, Fury and Thirst.
TEST_F(Promises, RunesWorkInMeleeAndAtRange) {
    for (const auto& row : Tables::heroes)
        for (const bool isFar : {false, true}) {
            if (isFar && row->attackRange <= 0) continue;
            SCOPED_TRACE(row->displayName + (isFar ? " from afar" : ""));
            BaseHero& hero = SpawnHero(row->id, {float(row->id) * 10, 0});
            BaseEnemy& goblin = SpawnGoblin(Vec2(hero.Position()) - Vec2{isFar ? 1.9f : 0.7f, 0}, 1e6f);
            for (Stat* damage : hero.DamageStats()) *damage = 10;
            hero.critChance = hero.critDamage = 100;
            hero.lifeSteal = 0.5f;
            hero.health = 1;
            const DamageRecorder recorder;
            RunSeconds(3);
            for (const float damage : recorder.damages) EXPECT_NEAR(damage, 20, 0.5f);
            EXPECT_GT(hero.health, 5);

            goblin.armor = goblin.resistance = 1e4f;  // normal attacks deal no damage
            for (auto* runes : {&hero.dataModule.bonusDamageFromArmor, &hero.dataModule.bonusDamageFromResistance}) {
                *runes = {0.5f, 1, runes->statType};
                const float before = goblin.health;
                RunSeconds(4);
                EXPECT_GT(before - goblin.health, 4000);
                runes->fraction = 0;
            }
            goblin.ReturnToPool();
            hero.GetNode().SetActive(false);
        }
}

// The soldiers of each barracks, and the elf sentinels.
TEST_F(Promises, SoldiersHitAsHardAsTheirCardSays) {
    for (const auto& [line, level, branch] :
         {std::tuple(1, 0, 0), {1, 1, 0}, {1, 2, 0}, {1, 3, 0}, {1, 3, 1}, {1, 3, 2}, {4, 0, 0}}) {
        auto& slot = Node::Make("slot").Add<TowerSlot>();
        auto& tower = *TowerSpawner::GetTower(line, level, branch)->As<BarrackTower>();
        SCOPED_TRACE(tower.GetNode().name);
        tower.soldierCount = 1;
        tower.InitTower(&slot);
        if (tower.myRange) tower.myRange->SetRadius(0);  // the elves' archer must not shoot: it has stats of its own
        Soldier& soldier = *tower.troops.at(0);
        soldier.critChance = 0;
        RunSeconds(3);
        BaseEnemy& goblin = SpawnGoblin({-0.5f, 0});
        RunSeconds(2);
        const float before = goblin.health;
        int attacks = 0;
        for (int frames = 60 * 30; frames > 0; --frames) {
            const bool wasReady = soldier.isReadyToAttack;
            RunSeconds(1 / 60.0f);
            attacks += wasReady && !soldier.isReadyToAttack;
        }
        EXPECT_GE((before - goblin.health) / float(attacks), tower.minDamage);
        EXPECT_LE((before - goblin.health) / float(attacks), tower.maxDamage);
        goblin.ReturnToPool();
        tower.OnSell();
    }
}

TEST_F(Promises, SoldiersStunWithTheLastVioletStep) {
    auto& progress = Profile<Progress>();
    progress.purpleTowerUpgrades[size_t(UpgradeType::Barrack)].level = 5;
    for (const auto& [line, level, branch] : {std::tuple(1, 0, 0), {1, 3, 2}}) {
        auto& slot = Node::Make("slot").Add<TowerSlot>();
        auto& tower = *TowerSpawner::GetTower(line, level, branch)->As<BarrackTower>();
        SCOPED_TRACE(tower.GetNode().name);
        tower.InitData();
        tower.InitTower(&slot);
        tower.stunningBlows.stunChance = 1;
        RunSeconds(3);
        BaseEnemy& goblin = SpawnGoblin({-0.5f, 0});
        bool isStunned = false;
        for (int i = 0; i < 40 && !isStunned; ++i) RunSeconds(0.1f), isStunned = goblin.IsStunned();
        EXPECT_TRUE(isStunned);
        goblin.ReturnToPool();
        tower.OnSell();
    }
}

TEST_F(Promises, ArrowsKeepTheirArmourPenetrationWithSkills) {
    BaseEnemy& goblin = SpawnGoblin({0, 0});
    goblin.armor = 100;
    for (const int branch : {0, 1, 2}) {
        auto& tower = *TowerSpawner::GetTower(0, 3, branch)->As<ArcherTower>();
        tower.InitTower(&Node::Make("slot").Add<TowerSlot>());
        Archer& archer = *tower.myArchers.at(0);
        archer.armorPenetration = 0.2f;
        for (const int skill : {0, 1}) tower.UpgradeSkill(skill);
        EXPECT_FLOAT_EQ(archer.DamageBeforeArmor({90, DamageType::PHYSICS, AttackType::RANGED, &archer, &goblin}), 100)
            << tower.GetNode().name;
        EXPECT_EQ(archer.DamageBeforeArmor({90, DamageType::DIRECT, AttackType::RANGED, &archer, &goblin}), 90)
            << "armour does not reduce direct damage";
    }
    goblin.resistance = 100;
    Mage& mage = *TowerSpawner::GetTower(2, 3, 1)->As<MageTower>()->myMage;
    mage.resistancePenetration = 0.2f;
    for (const auto& [type, damage] : {std::pair(DamageType::MAGIC, 100.f), {DamageType::DIRECT, 90.f}})
        EXPECT_FLOAT_EQ(mage.DamageBeforeArmor({90, type, AttackType::DAMAGE_OVER_TIME, &mage, &goblin}), damage);
}

// Upgrades make critical hits stronger or more frequent, so every branch must be able to land them.
TEST_F(Promises, ArchersAndGolemsOfEveryBranchLandCriticalHits) {
    for (const int line : {0, 3})
        for (const auto& [level, branch] : {std::pair(0, 0), {3, 0}, {3, 1}, {3, 2}}) {
            auto& slot = Node::Make("slot").Add<TowerSlot>();
            BaseTower& tower = *TowerSpawner::GetTower(line, level, branch);
            tower.InitTower(&slot);
            std::vector<BaseUnit*> shooters;
            tower.GetNode().GetAll(shooters);
            for (BaseUnit* shooter : shooters) {
                shooter->critChance = shooter->critDamage = 100;
                shooter->minRangedDamage = 50, shooter->maxRangedDamage = 50;
            }
            BaseEnemy& goblin = SpawnGoblin({-0.8f, 0}, 1e6f);
            const DamageRecorder recorder;
            RunSeconds(8);
            EXPECT_GT(recorder.Count(100, 0.5f), 0) << tower.GetNode().name;
            goblin.ReturnToPool();
            tower.OnSell();
            RunSeconds(1);
        }
}

// One of the hits must deal exactly the damage that the skill's text names.
TEST_F(Promises, TowerSkillsDealTheStatedDamage) {
    for (const auto& [line, level, branch, index] :
         {std::tuple(0, 3, 0, 1), {2, 3, 1, 0}, {2, 3, 2, 1}, {3, 3, 0, 1}, {3, 3, 1, 0}, {3, 3, 2, 1}, {4, 0, 0, 0}})
        for (int learnt = 0; learnt < kSkillLevels; ++learnt) {
            auto& slot = Node::Make("slot").Add<TowerSlot>();
            slot.defaultRallyPoint = {0, -1};
            BaseTower& tower = *TowerSpawner::GetTower(line, level, branch);
            tower.InitTower(&slot);
            for (int i = 0; i <= learnt; ++i) tower.UpgradeSkill(index);
            const float expected = tower.mySkills[size_t(index)].skill->GetDetails(learnt)[0];
            SCOPED_TRACE(tower.GetNode().name + ", skill " + std::to_string(index) + ": " + std::to_string(expected));
            std::vector<BaseEnemy*> crowd;
            for (int i = 0; i < 12; ++i) crowd.push_back(&SpawnGoblin({0.2f * float(i % 4) - 0.3f, -1}, 1e6f));
            const DamageRecorder recorder;
            for (int i = 0; i < 40 && !recorder.Count(expected, 0.5f); ++i) RunSeconds(1);
            EXPECT_GT(recorder.Count(expected, 0.5f), 0);
            for (BaseEnemy* one : crowd) one->ReturnToPool();
            tower.OnSell();
            RunSeconds(1);
        }
}
