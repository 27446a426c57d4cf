#include "battle/missiles/dragon_fire.h"
#include "battle/tower_point_controller.h"
#include "battle/towers/druid_temple.h"
#include "battle/towers/space_hole.h"
#include "battle/towers/temple_druid.h"
#include "battle/towers/tower_spawner.h"
#include "tower_fixture.h"

namespace {
struct Druids : TowerTest {
    Druids() {
        auto& slot = Node::Make("slot").Add<TowerPointController>();
        temple = static_cast<DruidTemple*>(TowerSpawner::GetTower(2, 3, 0));
        slot.myTower = temple;
        temple->InitTower(&slot);
    }
    MageDragon& HatchAt(Vec2 post) {
        temple->HandleOnRallyDone(post, true);
        temple->OnUpgradeSkill(0);
        Pass(0.2);
        auto* dragon = world.Root().GetInChildren<MageDragon>();
        for (int i = 0; i < 100 && dragon->MyAIState() != MageDragon::AI_STATE::IDLE; ++i) Pass(0.1);
        return *dragon;
    }
    template<class T>
    T* Active() {
        std::vector<T*> all;
        world.Root().GetAll(all);
        for (T* one : all)
            if (one->IsActive()) return one;
        return nullptr;
    }
    DruidTemple* temple;
};
const Vec2 kFar{5, 0};  // the druid himself does not reach so far
}  // namespace

TEST_F(Druids, TwoLightsHurtOnce) {
    Target& enemy = Make({2, 0});
    temple->myMage->critChance = 0;
    Pass(temple->attackSpeed - 0.05);
    EXPECT_LE(enemy.health, 1000 - temple->minRangedDamage);
    EXPECT_GE(enemy.health, 1000 - temple->maxRangedDamage);
}

TEST_F(Druids, TheDragonBreathesAtWalkersAndOnlySpitsAtFlyers) {
    MageDragon& dragon = HatchAt(kFar);
    EXPECT_LT((Vec2(dragon.Position()) - kFar).Length(), 0.01f);
    Target& flyer = Make({6, 0}, 1000, 0, {UnitType::FLY});
    for (int i = 0; i < 40; ++i) {
        Pass(0.1);
        ASSERT_FALSE(Active<DragonFire>());
    }
    EXPECT_LT(flyer.health, 1000);
    flyer.GetNode().Destroy();
    Target& walker = Make({6, 0});
    Pass(2.7);  // the rest of its interval, a deep breath, the first flames
    EXPECT_TRUE(Active<DragonFire>());
    EXPECT_LT(walker.health, 1000);
    temple->HandleOnRallyDone({4, 0}, false);
    EXPECT_TRUE(Active<DragonFire>()) << "a tap that failed changes nothing";
    temple->HandleOnRallyDone({3.5f, 0}, true);
    EXPECT_FALSE(Active<DragonFire>());
    Pass(2);
    EXPECT_LT((Vec2(dragon.Position()) - Vec2(3.5f, 0)).Length(), 0.01f);
}

TEST_F(Druids, TheDragonAnswersWhoeverShootsFromAfar) {
    HatchAt(kFar);
    const Target& archer = Make({kFar.x + 2.85f, 0});  // the longest shot, and the dragon's body
    Pass(5);
    EXPECT_LT(archer.health, 1000);
}

TEST_F(Druids, AFallenDragonHatchesAgainAndABoughtLevelHealsIt) {
    MageDragon& dragon = HatchAt({1, 0});
    const float first = dragon.maxHealth;
    dragon.EventGetAttacked({100, DamageType::DIRECT, AttackType::AOE});
    EXPECT_EQ(dragon.health, first - 100);
    temple->OnUpgradeSkill(0);
    EXPECT_GT(dragon.maxHealth, first);
    EXPECT_EQ(dragon.health, dragon.maxHealth);
    dragon.EventGetAttacked({BaseUnit::kKnockOut, DamageType::KO, AttackType::AOE});
    ASSERT_TRUE(dragon.isDead);
    temple->OnUpgradeSkill(0);  // while it still falls
    Pass(8);
    EXPECT_TRUE(dragon.IsActive());
    EXPECT_FALSE(dragon.isDead);
    EXPECT_EQ(dragon.MyAIState(), MageDragon::AI_STATE::IDLE);

    Pass(16);  // the spell is ready again
    dragon.EventGetAttacked({BaseUnit::kKnockOut, DamageType::KO, AttackType::AOE});
    Pass(0.8);
    EXPECT_FALSE(dragon.IsActive());
    Pass(0.5);
    EXPECT_TRUE(dragon.IsActive());
    temple->OnSell();
    EXPECT_FALSE(dragon.IsActive());
    Pass(20);
    EXPECT_FALSE(dragon.IsActive());
}

TEST_F(Druids, ADragonWaitsUntilTheGateIsOpen) {
    temple->OnUpgradeSkill(1);
    temple->HandleOnRally2Done(Vec3(2, 0), true);
    Make({2, 0}, 100000);
    for (int i = 0; i < 100 && !temple->myMage->myAnim->IsPlaying("timegate"); ++i) Pass(0.02);
    temple->OnUpgradeSkill(0);
    Pass(1);
    EXPECT_TRUE(Active<SpaceHole>());
    Pass(1);
    EXPECT_TRUE(Active<MageDragon>());
}

TEST_F(Druids, TheGateOpensForWalkersWhoWillBeThere) {
    temple->OnUpgradeSkill(1);
    temple->HandleOnRally2Done(Vec3(2, 0), true);
    temple->HandleOnRally2Done(Vec3(-2, 0), false);
    Make({2, 0}, 100000, 0, {UnitType::FLY});
    Make({-2, 0}, 100000);
    Pass(3);
    EXPECT_FALSE(Active<SpaceHole>());
    Make({0.5f, 0}, 100000, 0.6f);  // 0.98 away after 0.67 s of walking: in 0.2 s
    Pass(0.6);
    EXPECT_FALSE(Active<SpaceHole>());
    Pass(0.8);
    SpaceHole* hole = Active<SpaceHole>();
    ASSERT_TRUE(hole);
    EXPECT_EQ(Vec2(hole->GetNode().Position()).x, 2);
    Pass(6);
    EXPECT_FALSE(Active<SpaceHole>()) << "not before its cooldown is over";
}
