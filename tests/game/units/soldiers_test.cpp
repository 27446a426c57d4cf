#include "attack_recorder.h"

#include "app/program.h"
#include "base/local_storage.h"
#include "battle/battle.h"
#include "battle/battle_events.h"
#include "battle/enemies/base_enemy.h"
#include "battle/enemies/enemy_spawner.h"
#include "battle/statuses/afflict.h"
#include "battle/statuses/bleed_effect.h"
#include "battle/tower_slot.h"
#include "battle/towers/archer_skills.h"
#include "battle/towers/avenge_skill.h"
#include "battle/towers/crit_skill.h"
#include "battle/towers/elf_sentinel_tower.h"
#include "battle/towers/soldier_skills.h"
#include "battle/towers/soldiers/dragoon_soul.h"
#include "battle/towers/soldiers/soldier_spawner.h"
#include "battle/towers/tower_spawner.h"
#include "battle/units/detection_range.h"
#include "design/game_tables.h"
#include "design/units/tower_data.h"
#include "design/units/tower_tables.h"
#include "picture/headless.h"
#include "player/profile.h"
#include "player/progress.h"

#include <gtest/gtest.h>

namespace {
using State = Soldier::AI_STATE;

struct Soldiers : testing::Test {
    LocalStorage settings;
    Program program{MakeHeadlessRenderer(320, 180), CONTENT};
    EnemySpawner& spawner = Node::Make("Enemies").Add<EnemySpawner>();

    Soldiers() {
        static const bool isLoaded =
            (GameTables::Instance().LoadDesignTables([](const std::string& key) { return key; }), true);
        (void)isLoaded;
        PlayerProfile::Unload();
        spawner.LoadEnemyData();
    }
    ~Soldiers() override { UpdateManager::Instance().Clear(); }

    template<class T = BarrackTower>
    T& BuildBarracks(int level = 0, int branch = 0) {
        auto& slot = Node::Make("slot").Add<TowerSlot>();
        slot.defaultRallyPoint = {2, 0};
        BaseTower* tower = TowerSpawner::GetTower(1, level, branch);
        slot.myTower = tower;
        tower->InitTower(&slot);
        return *tower->As<T>();
    }
    // The goblin stands still, since it has no lane.
    BaseEnemy& SpawnGoblin(Vec2 place, float health = 1e6f, int id = 0) {
        BaseEnemy& one = *spawner.GetEnemy(id);
        one.GetNode().SetPosition({place.x, place.y, place.y / 10});
        one.maxHealth = health;
        one.minDamage = one.maxDamage = 0;
        one.Init(LaneRef());
        return one;
    }
    void RunSeconds(float seconds) {  // in frames of 1/50 s
        for (int i = 0; i < int(seconds * 50 + 0.5f); ++i) {
            UpdateManager::Instance().Update();
            program.world.RunFrame(0.02f);
        }
    }
    static void DealDamage(BaseUnit& victim, float damage) {
        victim.ReceiveAttack({damage, DamageType::DIRECT, AttackType::AOE});
    }
    static int CountLiving(const BarrackTower& tower) {
        return int(std::count_if(tower.troops.begin(), tower.troops.end(), [](Soldier* one) { return !one->isDead; }));
    }
};
}  // namespace

TEST_F(Soldiers, ThreeStandAroundTheirRallyPointAndFollowIt) {
    BarrackTower& tower = BuildBarracks();
    ASSERT_EQ(tower.troops.size(), 3u);
    RunSeconds(4);
    const Soldier& last = *tower.troops[2];
    EXPECT_EQ(last.MyState(), State::IDLE);
    EXPECT_FLOAT_EQ(last.Position().x, 2);
    EXPECT_FLOAT_EQ(last.Position().y, -0.3f);
    tower.HandleOnRallyPointChosen({-1, 1}, true);
    RunSeconds(5);
    EXPECT_FLOAT_EQ(last.Position().x, -1);
    EXPECT_FLOAT_EQ(last.Position().y, 0.7f);
    tower.OnSell();
    EXPECT_FALSE(last.IsActive());
}

// The soldier is at the new post before its range can notice that the fight is over.
TEST_F(Soldiers, LeaveTheFightWhenTheFlagSendsThemWhereTheyStand) {
    BuildBarracks();
    RunSeconds(4);
    BaseEnemy& goblin = SpawnGoblin({0.7f, 0.2f});
    RunSeconds(3);
    ASSERT_TRUE(goblin.target);
    Soldier& blocker = *goblin.target->As<Soldier>();
    const Vec3 formation = blocker.soldierRallyModule.post - Vec3{2, 0, 0};
    blocker.SetNewRallyPoint(blocker.Position() - formation);
    EXPECT_FALSE(blocker.target);
    EXPECT_FALSE(goblin.target) << "the enemy is free";
}

TEST_F(Soldiers, OneBlocksTheOthersJoinAndTakeOver) {
    BarrackTower& tower = BuildBarracks();
    RunSeconds(4);
    BaseEnemy& goblin = SpawnGoblin({0.7f, 0.2f});  // only one soldier can detect it from the rally point
    RunSeconds(3);
    Soldier* blocker = goblin.target ? goblin.target->As<Soldier>() : nullptr;
    ASSERT_TRUE(blocker);
    EXPECT_TRUE(blocker->isBlocking);
    EXPECT_TRUE(goblin.canAttack) << "the blocker has arrived";
    for (const Soldier* soldier : tower.troops) EXPECT_EQ(soldier->target, &goblin);
    EXPECT_LT(goblin.health, goblin.maxHealth);

    DealDamage(*blocker, 1e6f);
    RunSeconds(0.1);
    ASSERT_TRUE(goblin.target);
    EXPECT_NE(goblin.target.Get(), blocker);
    EXPECT_EQ(goblin.target->target, &goblin);
    DealDamage(goblin, 2e6f);
    RunSeconds(5);
    for (const Soldier* soldier : tower.troops) EXPECT_EQ(soldier->MyState(), State::IDLE);
}

TEST_F(Soldiers, EnemiesStayBlockedWhenAHelperLeaves) {
    BarrackTower& tower = BuildBarracks();
    RunSeconds(4);
    BaseEnemy& goblin = SpawnGoblin({2, 0});
    RunSeconds(2);
    ASSERT_TRUE(goblin.target);
    const BaseUnit* blocker = goblin.target;
    for (Soldier* soldier : tower.troops)
        if (soldier != blocker) soldier->CancelCombat();
    EXPECT_EQ(goblin.target.Get(), blocker);
    EXPECT_EQ(goblin.aiState, ::AI_STATE::ATTACK);
}

// Soldiers keep a larger distance to Hobnail, who has a long reach. They must not lose sight of him and go back.
TEST_F(Soldiers, KeepBlockingWarchiefHobnail) {
    BarrackTower& tower = BuildBarracks();
    RunSeconds(4);
    const BaseEnemy& boss = SpawnGoblin({2, 0}, 1e6f, 9);
    RunSeconds(5);
    EXPECT_LT(boss.health, boss.maxHealth);
    for (const Soldier* soldier : tower.troops) EXPECT_TRUE(soldier->isInPosition);
}

TEST_F(Soldiers, AttackEnemiesThatShootFromOutOfSight) {
    BarrackTower& tower = BuildBarracks();
    RunSeconds(4);
    BaseEnemy& shooter = SpawnGoblin({4.2f, 0});
    RunSeconds(1);
    Soldier& victim = *tower.troops[0];
    ASSERT_EQ(victim.MyState(), State::IDLE);
    victim.ReceiveAttack({1, DamageType::PHYSICS, AttackType::RANGED, &shooter});
    EXPECT_EQ(shooter.target, &victim);
    tower.HandleOnRallyPointChosen({2, 0}, true);  // called back before the shooter is in sight
    EXPECT_FALSE(shooter.target) << "the shooter does not wait for a blocker that was ordered away";
    RunSeconds(4);
    victim.ReceiveAttack({1, DamageType::PHYSICS, AttackType::RANGED, &shooter});
    RunSeconds(4);
    EXPECT_EQ(shooter.target, &victim);
    EXPECT_LT(shooter.health, shooter.maxHealth);
    DealDamage(shooter, 2e6f);
    RunSeconds(6);
    EXPECT_EQ(victim.MyState(), State::IDLE);
    EXPECT_LT((victim.Position() - Vec3(2, 0)).Length(), 0.6f);
}

TEST_F(Soldiers, EnemiesForgetSoldSoldiers) {
    BarrackTower& tower = BuildBarracks();
    RunSeconds(4);
    BaseEnemy& shooter = SpawnGoblin({4.2f, 0});
    Soldier& gone = *tower.troops[0];
    tower.OnSell();
    for (const float damage : {1.f, 1e6f}) {
        gone.ReceiveAttack({damage, DamageType::DIRECT, AttackType::RANGED, &shooter});
        EXPECT_FALSE(shooter.target);
    }
    RunSeconds(4);
    EXPECT_TRUE(tower.troops.empty()) << "a sold barracks trains no soldiers";
}

TEST_F(Soldiers, OrdersEndAFightEvenIfAnUpgradeFollows) {
    for (const bool isUpgraded : {false, true}) {
        BarrackTower& tower = BuildBarracks();
        RunSeconds(4);
        BaseEnemy& goblin = SpawnGoblin({2, 0});
        RunSeconds(2);
        ASSERT_TRUE(goblin.target);
        TowerSlot* slot = tower.mySlot;
        tower.HandleOnRallyPointChosen({-1, 1}, true);
        if (isUpgraded) tower.UpgradeTo(0);
        RunSeconds(0.1f);
        EXPECT_FALSE(goblin.target);
        EXPECT_EQ(goblin.aiState, AI_STATE::MOVE);
        DealDamage(goblin, 2e6f);
        slot->myTower->OnSell();
    }
}

TEST_F(Soldiers, DeadSoldiersAreReplacedTheFirstAtOnce) {
    BarrackTower& tower = BuildBarracks();
    RunSeconds(4);
    Soldier *first = tower.troops[0], *second = tower.troops[1];
    DealDamage(*first, 1e6f);
    DealDamage(*second, 1e6f);
    RunSeconds(2.9);
    EXPECT_EQ(tower.troops.size(), 3u) << "the fallen soldiers still lie there";
    RunSeconds(0.3);
    EXPECT_EQ(CountLiving(tower), 2);
    EXPECT_EQ(tower.troops.back()->soldierRallyModule.index, 0);
    RunSeconds(tower.trainingTime - 1);
    EXPECT_EQ(CountLiving(tower), 2);
    RunSeconds(1.2);
    EXPECT_EQ(CountLiving(tower), 3);
}

TEST_F(Soldiers, UpgradedSoldiersContinueTheFight) {
    BarrackTower& tower = BuildBarracks();
    RunSeconds(4);
    BaseEnemy& goblin = SpawnGoblin({2, 0});
    RunSeconds(2);
    const Vec3 place = goblin.target->Position();
    DealDamage(*tower.troops[2], 1e6f);
    TowerSlot* slot = tower.mySlot;
    tower.UpgradeTo(0);
    BarrackTower& next = *slot->myTower->As<BarrackTower>();
    RunSeconds(0.2);
    ASSERT_EQ(next.troops.size(), 3u);
    ASSERT_TRUE(goblin.target);
    EXPECT_EQ(goblin.target->id, 1);
    EXPECT_NEAR((goblin.target->Position() - place).Length(), 0, 0.05f);
    RunSeconds(6);
    EXPECT_EQ(CountLiving(next), 3) << "a soldier from the pool must be alive";
    next.OnSell();
    RunSeconds(0.1);
    EXPECT_FALSE(goblin.target);
}

TEST_F(Soldiers, AllSoldiersKnowBoughtSkills) {
    BarrackTower& tower = BuildBarracks(3, 0);
    tower.UpgradeSkill(0);
    RunSeconds(4);
    Soldier& soldier = *tower.troops[0];
    const auto heal = soldier.FindSkill<SelfHealingSkill>();
    ASSERT_TRUE(heal);
    SpawnGoblin({2, 0});
    RunSeconds(2);
    EXPECT_TRUE(soldier.mySkills[0].isReady) << "the soldier has nothing to heal";
    soldier.critChance = 0;
    const float amount = heal.skill->healAmount[0], health = soldier.health = soldier.maxHealth - amount - 5;
    RunSeconds(soldier.attackInterval + 0.6f);  // the heal takes the place of the next blow
    EXPECT_FLOAT_EQ(soldier.health, health + amount);
    EXPECT_FALSE(soldier.mySkills[0].isReady);
    DealDamage(soldier, 1e6f);
    RunSeconds(3.2);
    EXPECT_TRUE(tower.troops.back()->FindSkill<SelfHealingSkill>());
}

// The last enemy often stands far from all other towers, and the player waits until its fight is over.
TEST_F(Soldiers, SpecialBarracksSoonBeatEveryOrdinaryEnemyAlone) {
    for (const int branch : {0, 1, 2}) {
        const BarrackTower& tower = BuildBarracks(3, branch);
        RunSeconds(4);
        for (int id = 0; spawner.FindData(id); ++id) {
            spawner.PreloadEnemy(id);
            const BaseEnemy& kind = *spawner.FindTemplate(id);
            if (kind.IsType(UnitType::FLY) || kind.IsType(UnitType::BOSS)) continue;
            BaseEnemy& enemy = SpawnGoblin({2, 0}, kind.maxHealth, id);
            float seconds = 0;
            for (; enemy.health > 0 && seconds < 90; ++seconds) RunSeconds(1);
            EXPECT_LT(seconds, 90) << tower.MyName() << ", enemy " << id;
            DealDamage(enemy, kind.maxHealth);
            RunSeconds(4);
        }
        tower.mySlot->myTower->OnSell();
    }
}

TEST_F(Soldiers, RestHealsAndFightsDoNot) {
    BarrackTower& tower = BuildBarracks();
    RunSeconds(4);
    Soldier& soldier = *tower.troops[0];
    DealDamage(soldier, 20);
    const float health = soldier.health;
    RunSeconds(1.9);
    EXPECT_EQ(soldier.health, health);
    RunSeconds(3);
    EXPECT_GE(soldier.health, health + 2 * soldier.regenRate);
}

// ---- Dragoons

TEST_F(Soldiers, DragoonsShootFlyersAndBlockWalkers) {
    BarrackTower& tower = BuildBarracks(3, 2);
    RunSeconds(4);
    BaseEnemy& moth = SpawnGoblin({2, 1.6f});
    moth.myType = {UnitType::FLY};
    RunSeconds(3);
    EXPECT_LT(moth.health, moth.maxHealth);
    for (const Soldier* soldier : tower.troops) EXPECT_FALSE(soldier->target);
    BaseEnemy& goblin = SpawnGoblin({2, 0});
    RunSeconds(1.5f);
    ASSERT_TRUE(goblin.target);
    EXPECT_EQ(goblin.target->id, 6);
    moth.myType = {UnitType::GROUND};
}

TEST_F(Soldiers, RunebreakersStrikeWithBothAxes) {
    BuildBarracks(3, 1);
    RunSeconds(4);
    BaseEnemy& goblin = SpawnGoblin({0.7f, 0.2f});
    RunSeconds(3);
    ASSERT_TRUE(goblin.target);
    const UnitAnimation& animation = *goblin.target->myAnim;
    std::set<std::string> swings;
    for (int i = 0; i < 200; ++i) {
        RunSeconds(0.1f);
        if (animation.IsTag("attack")) swings.insert(animation.CurrentClip());
    }
    EXPECT_EQ(swings, (std::set<std::string>{"attack", "attack1"}));
}

TEST_F(Soldiers, DeadDragoonsReturnOnceAsSouls) {
    BarrackTower& tower = BuildBarracks(3, 2);
    tower.UpgradeSkill(0);
    RunSeconds(4);
    auto& dragoon = *tower.troops[0]->As<DragoonSoldier>();
    const float interval = dragoon.attackInterval;
    const auto skill = dragoon.FindSkill<AvengeSkillData>();
    ASSERT_TRUE(skill);
    DealDamage(dragoon, 1e6f);
    EXPECT_FALSE(dragoon.isDead);
    EXPECT_EQ(dragoon.health, dragoon.maxHealth);
    RunSeconds(1.4f);
    EXPECT_FLOAT_EQ(dragoon.attackInterval, interval * (1 - skill.skill->attackIntervalReduction[0]));
    DealDamage(dragoon, 1e6f);
    EXPECT_EQ(dragoon.health, dragoon.maxHealth);
    RunSeconds(skill.skill->lifeTime[0]);
    EXPECT_TRUE(dragoon.isDead);
    EXPECT_FLOAT_EQ(dragoon.attackInterval, interval);
    RunSeconds(3);
    EXPECT_FALSE(dragoon.IsActive()) << "the soul does not rise again";
}

TEST_F(Soldiers, DragoonsSpecialAttackTakesAShareOfTheHealthExceptFromBosses) {
    for (const bool isBoss : {false, true}) {
        BarrackTower& tower = BuildBarracks(3, 2);
        tower.UpgradeSkill(1);
        auto& dragoon = *tower.troops[0]->As<DragoonSoldier>();
        dragoon.critChance = 0;
        BaseEnemy& enemy = SpawnGoblin({5, 5});
        if (isBoss) enemy.myType.push_back(UnitType::BOSS);
        const auto skill = dragoon.FindSkill<CritSkillData>();
        for (int i = 1; i < int(skill.skill->attacksPerCrit[0]); ++i) {
            EXPECT_FALSE(dragoon.critSkill->IsReady());
            dragoon.critSkill->OnAttack();
        }
        ASSERT_TRUE(dragoon.critSkill->IsReady());
        dragoon.target = &enemy;
        dragoon.critSkill->PlaySkill();
        EXPECT_FALSE(dragoon.isReadyToAttack);
        dragoon.critSkill->DealCritDamage();
        const float part = (enemy.maxHealth - enemy.health) / enemy.maxHealth;
        EXPECT_NEAR(part, isBoss ? 0 : skill.skill->healthFraction[0], 0.001f);
        for (int i = 1; i < int(skill.skill->attacksPerCrit[0]); ++i) dragoon.critSkill->OnAttack();
        dragoon.critSkill->PlaySkill();
        DealDamage(enemy, 1e9f);
        dragoon.critSkill->DealCritDamage();
        EXPECT_TRUE(dragoon.critSkill->IsReady()) << "the victim died before the blow";
        enemy.myType = {UnitType::GROUND};
        dragoon.target = nullptr;
        tower.OnSell();
    }
}

TEST_F(Soldiers, SummonedSoulsHaveALimitedLifetime) {
    auto& soul = *SoldierSpawner::GetSoldier(7)->As<DragoonSoul>();
    soul.maxHealth = 50, soul.maxMoveSpeed = soul.maxAttackInterval = 1;
    soul.Get<TavishSoulSkill>()->lifeTime = 3;
    EXPECT_TRUE(soul.mySkills[0].skill->As<TavishSoulSkillData>());
    EXPECT_EQ(soul.mySkills.size(), 2u);
    soul.Init({1, 0}, 3, 0);
    soul.UpgradeSkill(0, 9);
    RunSeconds(3);
    DealDamage(soul, 1e6f);
    EXPECT_FALSE(soul.isDead);
    RunSeconds(0.6f);
    EXPECT_TRUE(soul.isDead);
}

TEST_F(Soldiers, SoulsStrikeTwiceWithEachAttackAtAnySpeed) {
    for (const float speed : {1.f, 2.4f}) {
        auto& soul = *SoldierSpawner::GetSoldier(7)->As<DragoonSoul>();
        soul.SetStats(Tables::barracks[5]->StatsAt({}));
        soul.Get<TavishSoulSkill>()->lifeTime = 20;
        soul.Init({1, 0}, 3, 0);
        BaseEnemy& goblin = SpawnGoblin({1.3f, 0});
        soul.SpeedUpAttacks(this, speed);
        RunSeconds(4);
        const DamageRecorder strikes(&soul);
        RunSeconds(10);
        EXPECT_NEAR(float(strikes.damages.size()), 20 / soul.attackInterval, 3 * speed) << speed;
        goblin.ReturnToPool();
        soul.GetNode().SetActive(false);
    }
}

TEST_F(Soldiers, BarracksDoNotReuseSummonedSouls) {
    auto& soul = *SoldierSpawner::GetSoldier(7)->As<DragoonSoul>();
    soul.SetStats(Tables::barracks[5]->StatsAt({}));
    soul.Get<TavishSoulSkill>()->lifeTime = 1;
    soul.Init({1, 0}, 3, 0);
    RunSeconds(6);
    ASSERT_FALSE(soul.IsActive());
    for (const Soldier* soldier : BuildBarracks(1).troops) EXPECT_FALSE(soldier->As<DragoonSoul>());
}

TEST_F(Soldiers, PoisonAlsoSlowsAndAWoundAlsoWeakens) {
    BaseEnemy& goblin = SpawnGoblin({5, 0});
    goblin.maxDamage = 20;
    const float pace = goblin.moveSpeed;
    Afflict::Poison(goblin, 1, 1);
    Afflict::Bleed(goblin, 1, 1, nullptr);
    EXPECT_LT(goblin.moveSpeed, pace);
    EXPECT_LT(goblin.maxDamage, 20);
    RunSeconds(2);
    EXPECT_EQ(goblin.moveSpeed, pace);
    EXPECT_EQ(goblin.maxDamage, 20);
}

// ---- Elves

TEST_F(Soldiers, ElfSentinelsShootAndTheirSecondSkillBelongsToTheSoldiers) {
    auto& slot = Node::Make("slot").Add<TowerSlot>();
    slot.defaultRallyPoint = {2, 0};
    auto& tower = *TowerSpawner::GetTower(4, 0, 0)->As<ElfSentinelTower>();
    auto& upgrades = Profile<Progress>().purpleTowerUpgrades;
    upgrades[size_t(UpgradeType::Barrack)].level = 2;
    tower.InitData();
    const float plain = tower.maxCritDamage;
    upgrades[size_t(UpgradeType::Archer)].level = 2;
    tower.InitData();
    EXPECT_GT(tower.maxCritDamage, plain) << "upgrades of archers apply to the elves' ranged attack";
    tower.InitTower(&slot);
    EXPECT_EQ(tower.troops[0]->maxRangedDamage, 0);
    tower.UpgradeSkill(1);
    RunSeconds(4);
    BaseEnemy& far = SpawnGoblin({-2, 0});
    RunSeconds(2.5f);
    EXPECT_LT(far.health, far.maxHealth);
    BaseEnemy& goblin = SpawnGoblin({2, 0});
    RunSeconds(2.5f);
    EXPECT_TRUE(goblin.HasEffect<BleedEffect>());
    DealDamage(*tower.troops[0], 1e6f);
    RunSeconds(3.2f);
    EXPECT_TRUE(tower.troops.back()->FindSkill<BleedSkill>());
    tower.UpgradeSkill(0);
    const float health = far.health;
    RunSeconds(2.5f);
    EXPECT_GT(health - far.health, tower.mySkills[0].FindUnlocked<ExplodeArrowSkill>()->damage[0] / 2);
}

TEST_F(Soldiers, ElvesWoundAnotherEnemyIfTheirTargetDiesTooSoon) {
    auto& slot = Node::Make("slot").Add<TowerSlot>();
    slot.defaultRallyPoint = {2, 0};
    auto& tower = *TowerSpawner::GetTower(4, 0, 0)->As<ElfSentinelTower>();
    tower.InitTower(&slot);
    tower.UpgradeSkill(1);
    RunSeconds(4);
    const Soldier& elf = *tower.troops[0];
    for (int i : {1, 2}) DealDamage(*tower.troops[size_t(i)], 1e6f);
    const std::array<BaseEnemy*, 2> goblins{&SpawnGoblin(elf.Position()), &SpawnGoblin(elf.Position())};
    for (int i = 0; i < 200 && !elf.IsCasting(); ++i) RunSeconds(0.02f);
    ASSERT_TRUE(elf.IsCasting());
    const BaseEnemy& other = *goblins[elf.target == goblins[0]];
    DealDamage(*elf.target, 2e6f);
    RunSeconds(0.5f);
    EXPECT_TRUE(other.HasEffect<BleedEffect>());
}

TEST_F(Soldiers, AnOwlCourtHelpsTheTroopsOfItsNeighbours) {
    BaseTower& owls = *TowerSpawner::GetTower(0, 3, 1);
    owls.InitTower(&Node::Make("slot").Add<TowerSlot>());
    BarrackTower& barracks = BuildBarracks();
    auto& sentinels = *TowerSpawner::GetTower(4, 0, 0)->As<ElfSentinelTower>();
    sentinels.InitTower(&Node::Make("slot").Add<TowerSlot>());
    const float reach = sentinels.myRange->Radius();
    owls.UpgradeSkill(1);
    RunSeconds(1);
    EXPECT_GT(sentinels.myRange->Radius(), reach);
    const int bonus = barracks.critChance - barracks.maxCritChance;
    EXPECT_GT(bonus, 0);
    barracks.troops[0]->ReceiveAttack({BaseUnit::kKnockOutDamage, DamageType::KO, AttackType::MELEE});
    RunSeconds(barracks.trainingTime + 5);
    ASSERT_EQ(barracks.troops.size(), 3u) << "the fallen soldier was replaced";
    for (Soldier* soldier : barracks.troops) EXPECT_EQ(soldier->critChance, soldier->maxCritChance + bonus);
    owls.OnSell();
    RunSeconds(1);
    for (Soldier* soldier : barracks.troops) EXPECT_EQ(soldier->critChance, soldier->maxCritChance);
    EXPECT_FLOAT_EQ(sentinels.myRange->Radius(), reach);
}
