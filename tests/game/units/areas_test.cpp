#include "base/layer_constants.h"
#include "battle/missiles/areas/berserk_area.h"
#include "battle/missiles/areas/circle_collider_bullet.h"
#include "battle/missiles/areas/damage_fan.h"
#include "battle/missiles/areas/frost_nova.h"
#include "battle/missiles/areas/healing_ward.h"
#include "battle/missiles/areas/health_percent_circle.h"
#include "battle/missiles/areas/land_mine_bullet.h"
#include "battle/missiles/big_fire_ball.h"
#include "battle/missiles/bullet_spawner.h"
#include "battle/missiles/meteor.h"
#include "battle/missiles/parabola_ball_bullet.h"
#include "battle/statuses/berserk_effect.h"
#include "ids/bullet_id.h"
#include "tower_fixture.h"

namespace {
constexpr int kMineBullet = 125, kBigPotBullet = 114;
}

TEST_F(TowerTest, FrostNovasRestoreTheArmourThatTheyReduced) {
    Target &early = MakeTarget({}), &late = MakeTarget({5, 0});
    early.armor = late.armor = 30;
    BulletSpawner::GetBullet<FrostNova>(BulletId::FROST_NOVA)->Init(1, 3, 10, 5, 4);
    RunSeconds(0.5);
    EXPECT_TRUE(early.IsStunned());
    EXPECT_EQ(early.armor, 20);
    late.GetNode().SetPosition({});
    RunSeconds(0.5);
    EXPECT_TRUE(late.IsStunned());
    EXPECT_EQ(late.armor, 30) << "only units inside at the start lose armour";
    RunSeconds(4);
    EXPECT_EQ(early.armor, 30);
    EXPECT_EQ(early.resistance, 0);
    EXPECT_LT(early.health, early.maxHealth);
    EXPECT_FALSE(early.IsStunned());
}

TEST_F(TowerTest, HealingWardsWorkOnlyInside) {
    Target &soldier = MakeTarget({}), &late = MakeTarget({5, 0});
    for (Target* unit : {&soldier, &late}) {
        unit->GetNode().SetLayer(LayerConstants::ALLY);
        unit->health = 100;
    }
    BulletSpawner::GetBullet<HealingWard>(BulletId::HEALING_WARD)->Init(1, 3, 10, 1);
    RunSeconds(0.5);
    EXPECT_TRUE(soldier.isImmortal);
    late.GetNode().SetPosition({});
    RunSeconds(1);
    EXPECT_FALSE(soldier.isImmortal);
    EXPECT_FALSE(late.isImmortal);
    RunSeconds(2);
    const float health = soldier.health;
    EXPECT_GE(health, 120);
    EXPECT_GE(late.health, 110);
    RunSeconds(3);
    EXPECT_EQ(soldier.health, health);
    EXPECT_TRUE(soldier.myEffects.empty());
}

TEST_F(TowerTest, LandMinesWaitForWalkers) {
    Target &bird = MakeTarget({}, 100, 0, {UnitType::FLY}), &boss = MakeTarget({5, 0}, 100, 0, {UnitType::BOSS}),
           &goblin = MakeTarget({5, 0}, 100);
    boss.health = goblin.health = 15;
    BulletSpawner::GetBullet<LandMineBullet>(kMineBullet)->SetData({}, 1, 0.5f, 5, DamageType::DIRECT, 2, 0, 0.2f);
    RunSeconds(3);
    EXPECT_EQ(bird.health, 100);
    for (Target* unit : {&boss, &goblin}) unit->GetNode().SetPosition({});
    RunSeconds(1);
    EXPECT_EQ(bird.health, 95) << "the explosion hits flyers, too";
    EXPECT_TRUE(goblin.isDead);
    EXPECT_EQ(boss.health, 10);
    EXPECT_TRUE(boss.IsStunned());
}

TEST_F(TowerTest, FireBurnsWhereItLandsForAMoment) {
    Target &mage = MakeTarget({0, 3}), &near = MakeTarget({}, 1000), &late = MakeTarget({9, 0}, 1000);
    BulletSpawner::GetBullet<BigFireBall>(kBigPotBullet, mage.Position())->Init(100, 1, 3, 25, 1, 0.5f, &mage, {});
    RunSeconds(0.4);
    EXPECT_EQ(near.health, 1000);
    RunSeconds(0.4);
    EXPECT_EQ(near.health, 900);
    late.GetNode().SetPosition({});
    RunSeconds(4);
    EXPECT_LE(late.health, 900 - 20);
    EXPECT_LE(near.health, 900 - 20);
}

TEST_F(TowerTest, MeteorsHitTheirAreaAndUnitsThatEnterIt) {
    Target &early = MakeTarget({}, 100), &late = MakeTarget({9, 0}, 100);
    late.resistance = 100;
    BulletSpawner::GetBullet<Meteor>(BulletId::METEOR)->Init({}, {0, 10}, 20, 1, LayerConstants::ENEMY_ONLY, 1);
    RunSeconds(0.6);
    EXPECT_EQ(early.health, 100);
    RunSeconds(0.3);
    EXPECT_EQ(early.health, 80);
    late.GetNode().SetPosition({});
    RunSeconds(0.5);
    EXPECT_EQ(late.health, 80) << "resistance does not reduce the damage";
}

TEST_F(TowerTest, CirclesReportUnitsThatEnterAndLeave) {
    struct ContactListener : Component {
        int entered = 0, left = 0;
        void OnEnter(BaseUnit*) { ++entered; }
        void OnLeave(BaseUnit*) { ++left; }
    };
    ContactListener& listener = Node::Make("witness").Add<ContactListener>();
    Target& enemy = MakeTarget({});
    BulletSpawner::GetBullet<CircleColliderBullet>(BulletId::CIRCLE_COLLIDER)
        ->Init(1, 2, {}, Bind<&ContactListener::OnEnter>(&listener), Bind<&ContactListener::OnLeave>(&listener),
               LayerConstants::ENEMY_ONLY);
    RunSeconds(0.5);
    enemy.GetNode().SetPosition({5, 0});
    RunSeconds(0.5);
    enemy.GetNode().SetPosition({});
    RunSeconds(2);
    EXPECT_EQ(listener.entered, 2);
    EXPECT_EQ(listener.left, 1) << "the end of the circle does not count as leaving";
}

TEST_F(TowerTest, LandMinesKillEnemiesThatTheirBlastWeakens) {
    Target& goblin = MakeTarget({}, 100);
    BulletSpawner::GetBullet<LandMineBullet>(kMineBullet)->SetData({}, 1, 0.5f, 90, DamageType::DIRECT, 2, 0, 0.2f);
    for (int i = 0; i < 50; ++i)  // areas that end in the meantime must not matter
        BulletSpawner::GetBullet<CircleColliderBullet>(BulletId::CIRCLE_COLLIDER)
            ->Init(1, 2 + 0.02f * float(i), {9, 0}, {}, {}, LayerConstants::ENEMY_ONLY);
    RunSeconds(3);
    EXPECT_TRUE(goblin.isDead);
}

TEST_F(TowerTest, RoarsEnrageAlsoUnitsThatJoinSoon) {
    Target &early = MakeTarget({}), &soon = MakeTarget({5, 0}), &late = MakeTarget({5, 0});
    BulletSpawner::GetBullet<BerserkArea>(BulletId::BERSERK_AREA)->Init(1, 0.5f, 0.5f, 2);
    RunSeconds(0.3);
    soon.GetNode().SetPosition({});
    RunSeconds(0.5);
    late.GetNode().SetPosition({});
    RunSeconds(0.5);
    EXPECT_TRUE(early.HasEffect<BerserkEffect>());
    EXPECT_TRUE(soon.HasEffect<BerserkEffect>());
    EXPECT_FALSE(late.HasEffect<BerserkEffect>());
    RunSeconds(1.5);
    EXPECT_TRUE(early.myEffects.empty());
    EXPECT_TRUE(soon.myEffects.empty());
}

TEST_F(TowerTest, FansHitTheirSectorAfterADelay) {
    Target &ahead = MakeTarget({2, 0.5f}, 100), &beside = MakeTarget({1, 1.5f}, 100),
           &behind = MakeTarget({-1, 0}, 100), &gone = MakeTarget({1, 0}, 100);
    auto* fan = BulletSpawner::GetBullet<DamageFan>(BulletId::ROAR);
    fan->Init(3, 60, {1, 0}, {.damage = 20}, 0.5f);
    RunSeconds(0.4);
    EXPECT_EQ(ahead.health, 100);
    gone.GetNode().SetPosition({9, 0});
    RunSeconds(0.5);
    EXPECT_EQ(ahead.health, 80);
    for (const Target* other : {&beside, &behind, &gone}) EXPECT_EQ(other->health, 100);
    EXPECT_EQ(fan->victims, std::vector<PooledRef<BaseUnit>>{&ahead});
}

TEST_F(TowerTest, HealthCirclesHitUnitsThatEnterWhileTheyLast) {
    Target &boss = MakeTarget({}, 1000), &goblin = MakeTarget({5, 0}, 100);
    BulletSpawner::GetBullet<HealthPercentCircle>(BulletId::HEALTH_TAKER)->Init({}, 1, 0.3f, {}, 1);
    RunSeconds(0.8);
    goblin.GetNode().SetPosition({});
    RunSeconds(0.4);
    EXPECT_EQ(boss.health, 700);
    EXPECT_EQ(goblin.health, 70);
}
