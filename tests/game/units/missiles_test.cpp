#include "base/layer_constants.h"
#include "battle/missiles/areas/damage_circle.h"
#include "battle/missiles/areas/stun_circle.h"
#include "battle/missiles/arrow.h"
#include "battle/missiles/bullet_spawner.h"
#include "battle/missiles/explode_arrow.h"
#include "battle/missiles/magic_ball.h"
#include "battle/missiles/rock_throw.h"
#include "ids/bullet_id.h"
#include "tower_fixture.h"

namespace {
struct Witness : Component {
    int calls = 0, ends = 0;
    BaseUnit* last = nullptr;
    void Hear(BaseUnit* unit) { ++calls, last = unit; }
    void End() { ++ends; }
};
constexpr int kArrow = 100;
}  // namespace

TEST_F(TowerTest, MissilesComeBackInTheirOrder) {
    auto* first = BulletSpawner::GetBullet(kArrow);
    auto* second = BulletSpawner::GetBullet(kArrow);
    first->shooter = &Make({});
    first->PushBulletToPool();
    first->PushBulletToPool();
    second->PushBulletToPool();
    EXPECT_EQ(BulletSpawner::GetBullet(kArrow), first);
    EXPECT_FALSE(first->shooter);
    EXPECT_EQ(BulletSpawner::GetBullet(kArrow), second);
    EXPECT_NE(BulletSpawner::GetBullet(kArrow), first);
    EXPECT_FALSE(BulletSpawner::GetBullet<MagicBall>(kArrow)) << "it is another class";
}

TEST_F(TowerTest, AnArrowHitsWhoWalksOnAndNobodyElse) {
    Target &archer = Make({0, 2}), &between = Make({1, 1}), &enemy = Make({2, 0}, 100, 1.5f);
    Witness& witness = Node::Make("witness").Add<Witness>();
    const auto shoot = [&] {
        BulletSpawner::GetBullet<Arrow>(kArrow, archer.Position())
            ->Init(30, 0.4f, &archer, &enemy, Bind<&Witness::Hear>(&witness));
    };
    shoot();
    Pass(0.2);
    EXPECT_EQ(enemy.health, 100) << "harmless at first";
    Pass(0.3);
    EXPECT_EQ(enemy.health, 70);
    EXPECT_EQ(between.health, between.maxHealth);
    EXPECT_EQ(witness.last, &enemy);

    shoot();
    enemy.moveSpeed = 0;
    enemy.GetNode().SetPosition({-3, 0});
    Pass(0.5);
    EXPECT_EQ(enemy.health, 70) << "it was somewhere else";
    EXPECT_EQ(witness.calls, 2);
    EXPECT_FALSE(witness.last);
}

TEST_F(TowerTest, AMagicBallFollowsAndEndsWithItsTarget) {
    Target &mage = Make({}), &enemy = Make({2, 0}, 100, 3);
    Witness& witness = Node::Make("witness").Add<Witness>();
    const auto cast = [&] {
        BulletSpawner::GetBullet<MagicBall>(BulletId::MAGIC_BALL)
            ->Init(10, &mage, &enemy, Bind<&Witness::Hear>(&witness));
    };
    enemy.armor = 100;  // no help against magic
    cast();
    Pass(1.5);
    EXPECT_EQ(enemy.health, 90);
    cast();
    enemy.GetNode().Recycle();
    Pass(0.1);
    EXPECT_EQ(witness.calls, 2);
    EXPECT_FALSE(witness.last);
}

TEST_F(TowerTest, ACircleHurtsAllInItOnce) {
    Witness& witness = Node::Make("witness").Add<Witness>();
    Target &near = Make({0.5f, 0}, 100), &bird = Make({}, 100, 0, {UnitType::FLY}), &far = Make({3, 0}, 100);
    auto* circle = BulletSpawner::GetBullet<DamageCircle>(BulletId::DAMAGE_CIRCLE);
    circle->Init(1, {.damage = 20,
                     .onHit = Bind<&Witness::Hear>(&witness),
                     .seconds = 1,
                     .canCrit = true,
                     .onComplete = Bind<&Witness::End>(&witness),
                     .sparesFlyers = true});
    Pass(0.5);
    far.GetNode().SetPosition({});  // comes late, and is hurt as well
    Pass(1);
    EXPECT_EQ(near.health, 80);
    EXPECT_EQ(far.health, 80);
    EXPECT_EQ(bird.health, 100);
    EXPECT_EQ(witness.calls, 2);
    EXPECT_EQ(witness.ends, 1);
    EXPECT_TRUE(circle->IsPushToPool());
}

TEST_F(TowerTest, ARockHurtsItsTargetMost) {
    Target &golem = Make({0, 2}), &enemy = Make({2, 0}, 100), &beside = Make({2.5f, 0}, 100);
    BulletSpawner::GetBullet<RockThrow>(BulletId::ROCK_THROW, golem.Position())->Init(50, 0.8f, 0.8f, &golem, &enemy);
    Pass(0.7);
    EXPECT_EQ(enemy.health, 100);
    Pass(0.2);
    EXPECT_EQ(enemy.health, 50);
    EXPECT_EQ(beside.health, 70);
}

TEST_F(TowerTest, AnExplosionSparesOneSideWhenItsTargetIsGone) {
    Target &archer = Make({0, 2}), &enemy = Make({2, 0}), &own = Make({2, 0}, 100);
    own.GetNode().SetLayer(LayerConstants::ALLY);
    BulletSpawner::GetBullet<ExplodeArrow>(BulletId::ARROW_EXPLOSION, archer.Position())
        ->Init(50, 1, 0.4f, &archer, &enemy);
    enemy.GetNode().Recycle();
    Pass(0.5);
    EXPECT_EQ(own.health, 100);
}

TEST_F(TowerTest, AStunCircleWorksAtAnyFrameRate) {
    Target& enemy = Make({});
    BulletSpawner::GetBullet<StunCircle>(BulletId::STUN_CIRCLE)->Init(1, 2, {}, 0.1f);
    for (int i = 0; i < 30; ++i) world.Frame(0.004f);
    EXPECT_TRUE(enemy.IsStun());
}
