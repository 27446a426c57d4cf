#include "base/layer_constants.h"
#include "battle/missiles/areas/damage_circle.h"
#include "battle/missiles/areas/stun_circle.h"
#include "battle/missiles/arrow.h"
#include "battle/missiles/boomerang_bullet.h"
#include "battle/missiles/bullet_spawner.h"
#include "battle/missiles/explode_arrow.h"
#include "battle/missiles/magic_ball.h"
#include "battle/missiles/rock_throw.h"
#include "ids/bullet_id.h"
#include "tower_fixture.h"

namespace {
struct BulletListener : Component {
    int hitCount = 0, endCount = 0;
    BaseUnit* lastHit = nullptr;
    void OnHit(BaseUnit* unit) { ++hitCount, lastHit = unit; }
    void OnEnd() { ++endCount; }
};
constexpr int kArrowId = 100;
}  // namespace

TEST_F(TowerTest, PooledMissilesAreReusedInOrder) {
    auto* first = BulletSpawner::GetBullet(kArrowId);
    auto* second = BulletSpawner::GetBullet(kArrowId);
    first->shooter = &MakeTarget({});
    first->ReturnToPool();
    first->ReturnToPool();
    second->ReturnToPool();
    EXPECT_EQ(BulletSpawner::GetBullet(kArrowId), first);
    EXPECT_FALSE(first->shooter);
    EXPECT_EQ(BulletSpawner::GetBullet(kArrowId), second);
    EXPECT_NE(BulletSpawner::GetBullet(kArrowId), first);
    EXPECT_FALSE(BulletSpawner::GetBullet<MagicBall>(kArrowId)) << "the bullet has another class";
}

TEST_F(TowerTest, ArrowsHitOnlyTheirMovingTarget) {
    Target &archer = MakeTarget({0, 2}), &between = MakeTarget({1, 1}), &enemy = MakeTarget({2, 0}, 100, 1.5f);
    BulletListener& listener = Node::Make("witness").Add<BulletListener>();
    const auto shoot = [&] {
        BulletSpawner::GetBullet<Arrow>(kArrowId, archer.Position())
            ->Init(30, 0.4f, &archer, &enemy, Bind<&BulletListener::OnHit>(&listener));
    };
    shoot();
    RunSeconds(0.2);
    EXPECT_EQ(enemy.health, 100) << "the arrow still flies";
    RunSeconds(0.3);
    EXPECT_EQ(enemy.health, 70);
    EXPECT_EQ(between.health, between.maxHealth);
    EXPECT_EQ(listener.lastHit, &enemy);

    shoot();
    enemy.moveSpeed = 0;
    enemy.GetNode().SetPosition({-3, 0});
    RunSeconds(0.5);
    EXPECT_EQ(enemy.health, 70) << "the enemy was somewhere else";
    EXPECT_EQ(listener.hitCount, 2);
    EXPECT_FALSE(listener.lastHit);
}

TEST_F(TowerTest, AMagicBallFollowsAndEndsWithItsTarget) {
    Target &mage = MakeTarget({}), &enemy = MakeTarget({2, 0}, 100, 3);
    BulletListener& listener = Node::Make("witness").Add<BulletListener>();
    const auto cast = [&] {
        BulletSpawner::GetBullet<MagicBall>(BulletId::MAGIC_BALL)
            ->Init(10, &mage, &enemy, Bind<&BulletListener::OnHit>(&listener));
    };
    enemy.armor = 100;  // does not reduce magic damage
    cast();
    RunSeconds(1.5);
    EXPECT_EQ(enemy.health, 90);
    cast();
    enemy.GetNode().Recycle();
    RunSeconds(0.1);
    EXPECT_EQ(listener.hitCount, 2);
    EXPECT_FALSE(listener.lastHit);
}

TEST_F(TowerTest, AFastAxeHitsAllOnItsWayOutAndBack) {
    constexpr int kTargets = 10;
    constexpr float kFlightTime = 0.2f;
    for (int i = 1; i <= kTargets; ++i) MakeTarget({0.3f * float(i), 0.3f});
    BulletListener& listener = Node::Make("witness").Add<BulletListener>();
    auto* axe = BulletSpawner::GetBullet<BoomerangBullet>(BulletId::GARRICK_AXE);
    axe->Init(0.3f, kFlightTime, {}, Bind<&BulletListener::OnHit>(&listener), {}, LayerConstants::ENEMY_ONLY);
    axe->StartFlight({3.5f, 0}, listener.GetNode(), kFlightTime);
    RunSeconds(0.5);
    EXPECT_EQ(listener.hitCount, 2 * kTargets);
}

TEST_F(TowerTest, CirclesHitAllWalkersInsideOnce) {
    BulletListener& listener = Node::Make("witness").Add<BulletListener>();
    Target &near = MakeTarget({0.5f, 0}, 100), &bird = MakeTarget({}, 100, 0, {UnitType::FLY}),
           &far = MakeTarget({3, 0}, 100);
    auto* circle = BulletSpawner::GetBullet<DamageCircle>(BulletId::DAMAGE_CIRCLE);
    circle->Init(1, {.damage = 20,
                     .onHit = Bind<&BulletListener::OnHit>(&listener),
                     .duration = 1,
                     .canCrit = true,
                     .onComplete = Bind<&BulletListener::OnEnd>(&listener),
                     .ignoresFlyers = true});
    RunSeconds(0.5);
    far.GetNode().SetPosition({});  // enters late, and is hit as well
    RunSeconds(1);
    EXPECT_EQ(near.health, 80);
    EXPECT_EQ(far.health, 80);
    EXPECT_EQ(bird.health, 100);
    EXPECT_EQ(listener.hitCount, 2);
    EXPECT_EQ(listener.endCount, 1);
    EXPECT_TRUE(circle->IsPooled());
}

TEST_F(TowerTest, ARockHurtsItsTargetMost) {
    Target &golem = MakeTarget({0, 2}), &enemy = MakeTarget({2, 0}, 100), &beside = MakeTarget({2.5f, 0}, 100);
    BulletSpawner::GetBullet<RockThrow>(BulletId::ROCK_THROW, golem.Position())->Init(50, 0.8f, 0.8f, &golem, &enemy);
    RunSeconds(0.7);
    EXPECT_EQ(enemy.health, 100);
    RunSeconds(0.2);
    EXPECT_EQ(enemy.health, 50);
    EXPECT_EQ(beside.health, 70);
}

TEST_F(TowerTest, AnExplodingArrowHurtsTheEnemiesAroundACorpse) {
    Target &archer = MakeTarget({0, 2}), &corpse = MakeTarget({2, 0}), &enemy = MakeTarget({2, 0}, 100),
           &own = MakeTarget({2, 0}, 100);
    corpse.GetNode().SetLayer(LayerConstants::DEFAULT);
    own.GetNode().SetLayer(LayerConstants::ALLY);
    BulletSpawner::GetBullet<ExplodeArrow>(BulletId::ARROW_EXPLOSION, archer.Position())
        ->Init(50, 1, 0.4f, &archer, &corpse);
    corpse.GetNode().Recycle();
    RunSeconds(0.5);
    EXPECT_EQ(enemy.health, 50);
    EXPECT_EQ(own.health, 100);
}

TEST_F(TowerTest, AStunCircleWorksAtAnyFrameRate) {
    Target& enemy = MakeTarget({});
    BulletSpawner::GetBullet<StunCircle>(BulletId::STUN_CIRCLE)->Init(1, 2, {}, 0.1f);
    for (int i = 0; i < 30; ++i) world.RunFrame(0.004f);
    EXPECT_TRUE(enemy.IsStunned());
}
