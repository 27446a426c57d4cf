#include "battle/enemies/base_enemy.h"

#include "app/program.h"
#include "base/layer_constants.h"
#include "base/random.h"
#include "battle/battle.h"
#include "battle/battle_events.h"
#include "battle/enemies/base_enemy_skill.h"
#include "battle/enemies/base_ranged_enemy.h"
#include "battle/enemies/enemy_spawner.h"
#include "battle/enemies/fear.h"
#include "battle/missiles/bullet_spawner.h"
#include "battle/missiles/nightguard_dreamer_ball_bullet.h"
#include "design/game_tables.h"
#include "design/maps/enemy_spawn_info.h"
#include "ids/bullet_id.h"
#include "ids/effect_id.h"
#include "ids/enemy_id.h"
#include "picture/effect.h"
#include "picture/headless.h"
#include "ui/text.h"

#include <gtest/gtest.h>

namespace {

// Blocks an enemy as a soldier does.
struct Blocker : MeleeUnit {
    int releaseCount = 0;
    bool CanTakeDamage() const override { return !isDead; }
    void CancelCombat() override { target = nullptr, ++releaseCount; }
};
REGISTER_COMPONENT(Blocker)

struct BattleEventCounter : Component {
    int kills = 0, escapes = 0, spawns = 0;
    void OnCreate() override {
        BattleEvents::EnemyKilled.Add<&BattleEventCounter::OnEnemyKilled>(this);
        BattleEvents::EnemyEscaped.Add<&BattleEventCounter::OnEnemyEscaped>(this);
        BattleEvents::NewEnemySpawned.Add<&BattleEventCounter::OnEnemySpawned>(this);
    }
    void OnEnemyKilled(BaseEnemy*, BaseUnit*) { ++kills; }
    void OnEnemyEscaped(BaseEnemy*) { ++escapes; }
    void OnEnemySpawned(BaseEnemy*) { ++spawns; }
    void OnUpdate() override { UpdateManager::Instance().Update(); }
};
REGISTER_COMPONENT(BattleEventCounter)

struct Enemies : testing::Test {
    Program program{MakeHeadlessRenderer(320, 180), CONTENT};
    BattleEventCounter& counter = Node::Make("Battle").Add<BattleEventCounter>();
    EnemySpawner& spawner = Node::Make("Enemies").Add<EnemySpawner>();
    std::shared_ptr<Lane> lane = std::make_shared<Lane>();

    Enemies() {
        static const bool isLoaded = [] {
            GameTables::Instance().LoadDesignTables([](const std::string& key) { return key; });
            return true;
        }();
        EXPECT_TRUE(isLoaded);
        for (Vec2 point : {Vec2{0, 0}, Vec2{2, 0}, Vec2{4, 0}, Vec2{4, 3}, Vec2{10, 3}}) lane->AddPoint(point);
        Random::Seed(7);
        spawner.LoadEnemyData();
    }
    ~Enemies() override { UpdateManager::Instance().Clear(); }

    BaseEnemy& Spawn(int id) {
        BaseEnemy* enemy = spawner.GetEnemy(id);
        enemy->Init(lane);
        enemy->NotifySpawned();
        return *enemy;
    }
    Blocker& PlaceBlocker(Vec2 at, float health = 1000) {
        Node& node = Node::Make("Blocker");
        node.SetPosition(at);
        node.SetLayer(LayerConstants::ALLY);
        node.Add<Collider>().SetRadius(0.2f);
        auto& blocker = node.Add<Blocker>();
        blocker.health = blocker.maxHealth = health;
        return blocker;
    }
    void Run(float seconds) {
        for (float t = 0; t < seconds; t += 0.02f) program.world.RunFrame(0.02f);
    }
    static void Kill(BaseUnit& unit) {
        unit.ReceiveAttack({BaseUnit::kKnockOutDamage, DamageType::KO, AttackType::MELEE});
    }
};

TEST_F(Enemies, WalkTheirLaneAndCostLivesOnce) {
    BaseEnemy& goblin = Spawn(0);
    EXPECT_EQ(goblin.GetNode().Layer(), LayerConstants::ENEMY);
    Run(2);
    EXPECT_NEAR(goblin.Position().x, 2 * goblin.moveSpeed, 0.1);
    EXPECT_NEAR(goblin.GetFuturePosition(1).x - goblin.Position().x, goblin.moveSpeed, 0.01);
    EXPECT_EQ(goblin.GetFuturePosition(100), lane->points.back());

    Run(lane->length / goblin.moveSpeed - 2 + 0.05f);
    EXPECT_TRUE(goblin.isDead);
    EXPECT_EQ(counter.escapes, 1);
    Run(0.3f);
    EXPECT_FALSE(goblin.GetNode().IsActive());
    EXPECT_EQ(counter.escapes, 1);
    EXPECT_EQ(counter.kills, 0);
}

// The death animation starts the effect at a fixed time, and only once.
TEST_F(Enemies, ADreamAppearsOnceWhenANightguardDies) {
    BaseEnemy& captain = Spawn(26);
    Run(2);
    const auto dreams = [&] {
        std::vector<Effect*> effects;
        program.world.Root().GetAll(effects);
        return std::ranges::count_if(effects, [](const Effect* effect) {
            return effect->id == EffectId::NIGHTGUARD_DIE_EFFECT && effect->GetNode().IsActive();
        });
    };
    Kill(captain);
    Run(0.9f);
    EXPECT_EQ(dreams(), 0);
    Run(0.3f);
    EXPECT_EQ(dreams(), 1);
    Run(2);
    EXPECT_EQ(dreams(), 0);
}

TEST_F(Enemies, FightTheirBlockerAndWalkOnAfterwards) {
    BaseEnemy& orc = Spawn(3);
    Run(1);
    Blocker& soldier = PlaceBlocker({1, 0});
    soldier.Block(orc);
    Run(3);
    EXPECT_EQ(soldier.health, 1000) << "the blocker has not arrived yet";
    const float stood = orc.Position().x;
    soldier.StartMelee();
    Run(orc.attackInterval + 1);
    EXPECT_LT(soldier.health, 1000);
    EXPECT_EQ(orc.Position().x, stood);
    orc.CancelCombat();
    Run(1.5f);
    EXPECT_GT(orc.Position().x, stood + 0.1f);

    orc.Stun(1);
    const float stunned = orc.Position().x;
    Run(1);
    EXPECT_EQ(orc.Position().x, stunned);
    orc.RemoveStun();
    Run(1);
    EXPECT_GT(orc.Position().x, stunned);
}

TEST_F(Enemies, DieOnceAndAreResetByTheirPool) {
    BaseEnemy* first = spawner.GetEnemy(0, {.health = 0.5f});
    const float row = spawner.FindTemplate(0)->maxHealth;
    EXPECT_FLOAT_EQ(first->maxHealth, row * 1.5f);
    first->Init(lane);
    first->NotifySpawned();
    Kill(*first);
    Kill(*first);
    EXPECT_EQ(counter.kills, 1);
    EXPECT_EQ(first->GetNode().Layer(), LayerConstants::DEFAULT);

    Blocker& late = PlaceBlocker({0, 0});
    late.Block(*first);
    EXPECT_EQ(late.releaseCount, 1) << "a dead enemy releases its blocker at once";
    Run(3.2f);
    BaseEnemy& second = Spawn(0);
    EXPECT_EQ(&second, first);
    EXPECT_FLOAT_EQ(second.health, row);
    EXPECT_FALSE(second.isDead);
}

TEST_F(Enemies, WalkBackWhenFrightenedButNotThroughTheGate) {
    BaseEnemy& goblin = Spawn(0);
    Run(3.5f);
    ASSERT_EQ(goblin.currentPoint, 1);
    goblin.SetFleeing(true);
    EXPECT_EQ(goblin.GetFuturePosition(5).x, 2) << "missiles would miss it";
    Run(5);
    EXPECT_EQ(goblin.Position().x, 2);
    goblin.SetFleeing(false);
    Run(1);
    EXPECT_GT(goblin.Position().x, 2);
    EXPECT_EQ(goblin.nextPoint, 2);
    goblin.SetFleeing(true);
    goblin.ReturnToStart();
    goblin.SetFleeing(false);
    EXPECT_EQ(goblin.nextPoint, 1) << "it would leave the road at the next bend";

    BaseEnemy& other = Spawn(0);  // on the first segment of its lane an enemy cannot walk back
    Run(1);
    const float place = other.Position().x;
    other.SetFleeing(true);
    Run(1);
    EXPECT_EQ(other.Position().x, place);
    other.SetFleeing(false);
    Run(1);
    EXPECT_GT(other.Position().x, place);

    const float farther = other.Position().x;
    other.ReturnToStart();
    EXPECT_LT(other.Position().x, farther) << "the second point of the lane is still ahead";
}

TEST_F(Enemies, FleeOnlyWhileTheirFearLasts) {
    BaseEnemy& goblin = Spawn(0);
    Run(3.5f);
    for (const bool isCutShort : {false, true}) {
        BulletSpawner::GetBullet<Fear>(BulletId::FEAR)->Init({&goblin}, 2, 0.5f);
        Run(0.4f);
        EXPECT_FALSE(goblin.isFleeing);
        Run(0.2f);
        EXPECT_TRUE(goblin.isFleeing);
        if (isCutShort) BulletSpawner::RemoveAllActive();
        else Run(2);
        EXPECT_FALSE(goblin.isFleeing);
    }
}

TEST_F(Enemies, DoNotFleeWhileFighting) {
    BaseEnemy& goblin = Spawn(0);
    Run(3.5f);
    Blocker& soldier = PlaceBlocker(goblin.Position() + Vec3(0.5f, 0));
    soldier.Block(goblin);
    soldier.StartMelee();
    for (const bool isAway : {true, false}) {
        goblin.SetFleeing(isAway);
        EXPECT_TRUE(goblin.IsFacingRight());
        EXPECT_FALSE(goblin.myAnim->IsTag("move"));
    }
}

TEST_F(Enemies, ShootTheFirstTargetInRangeOnceTheyAreOnTheMap) {
    auto* bowman = Spawn(4).As<BaseRangedEnemy>();
    Blocker& atTheGate = PlaceBlocker({0.5f, 0.3f});
    Run(1);
    EXPECT_TRUE(bowman->IsMoving());
    Run(2.8f);
    ASSERT_EQ(bowman->rangedTarget.Get(), &atTheGate);
    Blocker& second = PlaceBlocker({2.5f, 0.3f});
    Run(4);
    EXPECT_EQ(bowman->rangedTarget.Get(), &atTheGate);
    EXPECT_LT(atTheGate.health, 1000);
    atTheGate.GetNode().SetLayer(LayerConstants::DEFAULT);
    Run(0.1f);
    EXPECT_EQ(bowman->rangedTarget.Get(), &second);
    bowman->ReturnToStart();
    Run(bowman->attackInterval);
    EXPECT_TRUE(bowman->IsMoving()) << "the archer is outside the map again";
    second.GetNode().SetLayer(LayerConstants::DEFAULT);
    Blocker& third = PlaceBlocker(bowman->Position() + Vec3(0.5f, 0.3f));
    Run(2);
    EXPECT_EQ(bowman->rangedTarget.Get(), &third) << "the archer has dropped earlier targets";

    second.Block(*bowman);
    EXPECT_FALSE(bowman->rangedTarget);
    bowman->CancelCombat();
    Run(0.1f);
    EXPECT_TRUE(bowman->IsMoving());
}

// Some lanes have their second point a third of the way in.
TEST_F(Enemies, ShootSoonAfterTheGateHoweverFarTheNextBendIs) {
    lane = std::make_shared<Lane>();
    for (Vec2 point : {Vec2{0, 0}, Vec2{9, 0}}) lane->AddPoint(point);
    const auto* bowman = Spawn(4).As<BaseRangedEnemy>();
    const Blocker& victim = PlaceBlocker({3.5f, 0.3f});
    Run(6);
    EXPECT_EQ(bowman->rangedTarget.Get(), &victim);
    EXPECT_LT(bowman->Position().x, 3);
}

TEST_F(Enemies, PlayNoWalkClipWhenTheyStandAfterAStun) {
    PlaceBlocker({2.5f, 0.3f});
    for (const int id : {4, int(EnemyId::OLD_AVALANCHE)}) {  // the first stops to shoot, the second to cast
        BaseEnemy& enemy = Spawn(id);
        for (int i = 0; i < 300 && enemy.IsMoving(); ++i) Run(0.02f);
        Run(0.1f);
        ASSERT_FALSE(enemy.IsMoving()) << id;
        Afflict::Stun(enemy, 0.5f);
        Run(0.54f);
        ASSERT_FALSE(enemy.IsStunned()) << id;
        EXPECT_EQ(enemy.myAnim->IsTag("move"), enemy.IsMoving()) << id;
    }
}

TEST_F(Enemies, UseSkillsInsteadOfAttacksWithACooldown) {
    BaseEnemy& troll = Spawn(6);
    Blocker& soldier = PlaceBlocker({0.8f, 0});
    Run(0.5f);
    soldier.Block(troll);
    soldier.StartMelee();
    EXPECT_TRUE(troll.FindReadySkill());
    troll.isSilenced = true;
    Run(0.1f);
    EXPECT_EQ(troll.myAnim->CurrentClip(), "attack") << "a silenced troll still has its normal attack";
    troll.isSilenced = false;
    Run(troll.attackInterval);
    EXPECT_EQ(troll.myAnim->CurrentClip(), "skill0");
    EXPECT_FALSE(troll.FindReadySkill());
    Run(1);
    EXPECT_TRUE(soldier.IsStunned());
}

TEST_F(Enemies, SilenceStopsSkillsButNotInstincts) {
    Blocker& soldier = PlaceBlocker({0.8f, 0});
    for (const auto& [biter, isInstinct] : {std::pair(2, true), std::pair(int(EnemyId::SPIDER), false)}) {
        BaseEnemy& enemy = Spawn(biter);
        for (const bool isSilent : {true, false}) {
            soldier.RemoveAllEffects();
            enemy.isSilenced = isSilent;
            enemy.FindSkill(0)->SetReady(true);
            enemy.LaunchAttack({5, DamageType::PHYSICS, AttackType::MELEE, &enemy, &soldier});
            EXPECT_EQ(soldier.HasEffect(EffectId::BLEED), isInstinct || !isSilent) << biter;
        }
    }
}

TEST_F(Enemies, DryadThornsAreShownExactlyWhileTheyHurt) {
    BaseEnemy& dryad = Spawn(EnemyId::THORN_DRYAD);
    Blocker& soldier = PlaceBlocker({1, 0}, 1e6f);
    int pricks = 0;
    for (int i = 0; i < 40; ++i) {
        Run(0.3f);
        const float before = soldier.health;
        dryad.health = dryad.maxHealth;
        dryad.ReceiveAttack({1, DamageType::PHYSICS, AttackType::MELEE, &soldier});
        EXPECT_EQ(soldier.health < before, dryad.HasEffect(EffectId::ENEMY_DRYAD_EFFECT_BUFF)) << i;
        pricks += soldier.health < before;
    }
    EXPECT_GT(pricks, 30);
}

TEST_F(Enemies, HealingPlaysNoHitSound) {
    struct Grunter : BaseEnemy {
        int grunts = 0;
        void PlayTakeDamageSound() override { ++grunts; }
    };
    auto& one = Node::Make("grunter").Add<Grunter>();
    one.maxHealth = 100, one.health = 50;
    one.Heal(20);
    EXPECT_EQ(one.health, 70);
    EXPECT_EQ(one.grunts, 0);
}

TEST_F(Enemies, WargRidersLeaveAnOrcWhenTheyDie) {
    BaseEnemy& rider = Spawn(7);
    rider.Strengthen({.health = 1});
    Run(1);
    Kill(rider);
    EXPECT_EQ(counter.spawns, 2);
    BaseEnemy* orc = spawner.GetNode().Children().back()->Get<BaseEnemy>();
    EXPECT_EQ(orc->id, 3);
    EXPECT_EQ(orc->Position(), rider.Position());
    EXPECT_FLOAT_EQ(orc->maxHealth, spawner.FindTemplate(3)->maxHealth * 2);

    BaseEnemy& carried = Spawn(7);
    carried.lane = nullptr;  // as when a griffin carries the rider
    Kill(carried);
    EXPECT_EQ(counter.spawns, 3) << "a rider that the griffin carries leaves no orc";

    BaseEnemy& fallen = Spawn(7);
    fallen.SetDetectable(false);  // as when a druid's gate swallows the rider
    Kill(fallen);
    EXPECT_EQ(counter.spawns, 5);
}

TEST_F(Enemies, HobnailHasTwoLivesAndPaysOnce) {
    Node& bar = *Instantiate(*program.world.templates.Get("Hud/BossBar"), nullptr).Find("BossHealth");
    BaseEnemy& boss = Spawn(9);
    const float full = spawner.FindTemplate(9)->maxHealth;
    EXPECT_FLOAT_EQ(boss.health, full / 2);
    EXPECT_EQ(boss.expGain, 0);
    Run(1);
    Kill(boss);
    EXPECT_EQ(counter.kills, 0);
    Run(0.1f);
    EXPECT_FALSE(bar.IsActiveSelf());
    Run(2);
    EXPECT_FALSE(boss.isDead);
    EXPECT_TRUE(bar.IsActiveSelf());
    EXPECT_FLOAT_EQ(boss.health, full);
    EXPECT_EQ(boss.expGain, spawner.FindTemplate(9)->expGain);
    EXPECT_EQ(boss.GetNode().Layer(), LayerConstants::DEFAULT) << "the boss cannot be targeted while getting up";
    Run(1);
    EXPECT_EQ(boss.GetNode().Layer(), LayerConstants::ENEMY);
    Kill(boss);
    EXPECT_EQ(counter.kills, 1);
}

TEST_F(Enemies, TheBossBarReturnsToThePreviousBoss) {
    Node& bar = Instantiate(*program.world.templates.Get("Hud/BossBar"), nullptr);
    const auto name = [&] { return bar.Find("Name")->Get<Text>()->ShownText(); };
    BaseEnemy& first = Spawn(8);
    BaseEnemy& second = Spawn(13);
    Run(0.1f);
    EXPECT_EQ(name(), second.MyName());
    Kill(second);
    Run(0.1f);
    EXPECT_EQ(name(), first.MyName());
    EXPECT_TRUE(bar.Find("BossHealth")->IsActiveSelf());
    Kill(first);
    Run(0.1f);
    EXPECT_FALSE(bar.Find("BossHealth")->IsActiveSelf());
}

TEST_F(Enemies, TheWeepingQueenHasHalfHerStats) {
    BaseEnemy& queen = Spawn(25);
    const BaseEnemy& full = *spawner.FindTemplate(25);
    EXPECT_FLOAT_EQ(queen.maxDamage, full.maxDamage / 2);
    EXPECT_FLOAT_EQ(queen.moveSpeed, full.maxMoveSpeed / 2);
    const std::vector<std::string> weeping = queen.skillSound.sounds;
    EXPECT_EQ(weeping, full.skillSound.sounds);
    Kill(queen);
    Run(6);
    EXPECT_NE(queen.skillSound.sounds, weeping) << "the second phase has other sounds";
    EXPECT_FLOAT_EQ(queen.maxDamage, full.maxDamage);
    EXPECT_FLOAT_EQ(queen.moveSpeed, full.maxMoveSpeed);
}

TEST_F(Enemies, SomeSkillsWaitForATarget) {
    Battle::Current().setup.mode = GameMode::TOURNAMENT;  // no boss speaks in this mode
    for (const auto& [id, index] : {std::pair{13, 0}, {30, 1}}) {
        BaseEnemy& boss = Spawn(id);
        Run(2);
        const BaseEnemySkill& skill = *boss.FindSkill(index);
        EXPECT_TRUE(skill.isReady) << id;
        Blocker& soldier = PlaceBlocker(boss.Position() + Vec3(0.8f, 0), 1e6f);
        soldier.Block(boss);
        soldier.StartMelee();
        for (int i = 0; i < 300 && skill.isReady; ++i) Run(0.1f);
        EXPECT_FALSE(skill.isReady) << id;
        soldier.GetNode().Destroy();
        Kill(boss);
    }
}

// One of two soldiers in range falls after the boss has begun to shoot.
TEST_F(Enemies, BossesWasteNoShotOnTheDead) {
    Battle::Current().setup.mode = GameMode::TOURNAMENT;  // no boss speaks in this mode
    for (const int id : {EnemyId::LADY_ASHGRIN, EnemyId::QUEEN_WILLOWMERE, EnemyId::MOTHER_GLOAM}) {
        auto* boss = Spawn(id).As<BaseRangedEnemy>();
        boss->isSilenced = true;
        Blocker &left = PlaceBlocker({3.5f, 0.3f}), &right = PlaceBlocker({3.5f, -0.3f});
        for (int i = 0; i < 1000 && !boss->myAnim->IsTag("attack_range"); ++i) Run(0.02f);
        ASSERT_TRUE(boss->rangedTarget) << id;
        const bool isLeft = boss->rangedTarget.Get() == &left;
        (isLeft ? left : right).GetNode().SetLayer(LayerConstants::DEFAULT);
        Run(1.5f);
        EXPECT_LT((isLeft ? right : left).health, 1000) << id;
        boss->ReturnToPool();
        left.GetNode().Destroy();
        right.GetNode().Destroy();
    }
}

// She is not ready to shoot when her storm drives the soldier away who blocks her.
TEST_F(Enemies, MotherGloamSeesWhoIsInRangeAfterHerStorm) {
    Battle::Current().setup.mode = GameMode::TOURNAMENT;  // no boss speaks in this mode
    auto* gloam = Spawn(EnemyId::MOTHER_GLOAM).As<BaseRangedEnemy>();
    gloam->FindSkill(0)->SetReady(false);
    Run(7);
    Blocker& soldier = PlaceBlocker(gloam->Position() + Vec3(0.8f, 0), 1e6f);
    soldier.Block(*gloam);
    soldier.StartMelee();
    for (int i = 0; i < 200 && gloam->FindSkill(1)->isReady; ++i) Run(0.02f);
    gloam->CancelCombat();
    Run(9);
    EXPECT_EQ(gloam->rangedTarget.Get(), &soldier);
}

TEST_F(Enemies, BlockingADreamerRemovesItsBubble) {
    BaseEnemy& dreamer = Spawn(28);
    Run(1);
    Blocker &soldier = PlaceBlocker(dreamer.Position() + Vec3(0.6f, 0)),
            &second = PlaceBlocker(dreamer.Position() - Vec3(0.6f, 0));
    soldier.Block(dreamer);
    soldier.StartMelee();
    const auto bubble = [] {
        const auto* ball = World::Get().Root().GetInChildren<NightguardDreamerBallBullet>();
        return ball && ball->GetNode().IsActive() ? ball : nullptr;
    };
    for (int i = 0; i < 200 && !bubble(); ++i) Run(0.02f);
    ASSERT_TRUE(bubble());
    second.Block(dreamer);
    Run(0.04f);
    EXPECT_FALSE(bubble());
}

TEST_F(Enemies, AnOrcsRageEndsWithItsLife) {
    BaseEnemy& orc = Spawn(3);
    const float damage = orc.maxDamage, interval = orc.attackInterval, speed = orc.moveSpeed;
    Blocker& soldier = PlaceBlocker({0.8f, 0}, 1e6f);
    Run(0.5f);
    orc.health = orc.maxHealth * 0.7f;
    soldier.Block(orc);
    soldier.StartMelee();
    Run(0.8f);
    const float ratio = orc.FindSkill(0)->data.Ratio();
    EXPECT_FLOAT_EQ(orc.maxDamage, damage * (1 + ratio));
    EXPECT_FLOAT_EQ(orc.attackInterval, interval / (1 + ratio));
    EXPECT_GT(orc.moveSpeed, speed);
    Run(orc.FindSkill(0)->data.time);
    EXPECT_NEAR(orc.maxDamage, damage, 0.001);
    EXPECT_NEAR(orc.attackInterval, interval, 0.001);

    // the orc goes back to its pool while it is enraged: its next use must begin calm
    Run(orc.FindSkill(0)->data.cooldown - orc.FindSkill(0)->data.time + 1.5f);
    ASSERT_GT(orc.maxDamage, damage);
    orc.SetSkillData({orc.FindSkill(0)->data});
    EXPECT_NEAR(orc.maxDamage, damage, 0.001);
    EXPECT_EQ(orc.myAnim->tint.g, 255);
}

// Each enemy uses all its skills against one unit that blocks it and one that only stands nearby. Then the same again
// with the reused enemy from the pool.
TEST_F(Enemies, AllCanWalkFightCastAndDie) {
    Battle::Current().setup.mode = GameMode::TOURNAMENT;  // no boss speaks in this mode
    for (int id = 0; id < 34; ++id)
        for (int life = 0; life < 2; ++life) {
            SCOPED_TRACE(id);
            const int before = counter.kills + counter.escapes;  // flyers may reach the exit before the end
            BaseEnemy& enemy = Spawn(id);
            Run(2.5f);
            Blocker& soldier = PlaceBlocker(enemy.Position() + Vec3(0.7f, 0), 400);
            Blocker& other = PlaceBlocker(enemy.Position() + Vec3(-0.5f, 0.2f), 400);
            if (!enemy.IsType(UnitType::FLY)) soldier.Block(enemy), soldier.StartMelee();
            for (int i = 0; i < 4 && !enemy.isDead; ++i) {
                enemy.ReceiveAttack({enemy.health / 3, DamageType::PHYSICS, AttackType::MELEE, &soldier});
                Run(3);
            }
            enemy.SetImmortal(false);
            for (int i = 0; i < 2 && counter.kills + counter.escapes == before; ++i) Kill(enemy), Run(6);
            EXPECT_GT(counter.kills + counter.escapes, before);
            soldier.GetNode().Destroy();
            other.GetNode().Destroy();
            spawner.KillAll();
            Run(10);
            for (Node* node : spawner.GetNode().Children()) EXPECT_FALSE(node->IsActive()) << node->name;
        }
}

}  // namespace
