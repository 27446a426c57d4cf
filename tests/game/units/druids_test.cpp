#include "battle/missiles/dragon_fire.h"
#include "battle/tower_slot.h"
#include "battle/towers/druid_temple.h"
#include "battle/towers/space_hole.h"
#include "battle/towers/temple_druid.h"
#include "battle/towers/tower_spawner.h"
#include "ids/effect_id.h"
#include "picture/effect.h"
#include "tower_fixture.h"

namespace {
struct Druids : TowerTest {
    Druids() {
        auto& slot = Node::Make("slot").Add<TowerSlot>();
        temple = static_cast<DruidTemple*>(TowerSpawner::GetTower(2, 3, 0));
        slot.myTower = temple;
        temple->InitTower(&slot);
    }
    MageDragon& HatchDragon(Vec2 post) {
        temple->HandleOnRallyPointChosen(post, true);
        temple->UpgradeSkill(0);
        RunSeconds(0.2);
        auto* dragon = world.Root().GetInChildren<MageDragon>();
        for (int i = 0; i < 100 && dragon->MyState() != MageDragon::AI_STATE::IDLE; ++i) RunSeconds(0.1);
        return *dragon;
    }
    template<class T>
    T* FindActive() {
        std::vector<T*> all;
        world.Root().GetAll(all);
        for (T* one : all)
            if (one->IsActive()) return one;
        return nullptr;
    }
    DruidTemple* temple;
};
const Vec2 kFarPosition{5, 0};  // out of the druid's own range
}  // namespace

TEST_F(Druids, TwoLightsHurtOnce) {
    Target& enemy = MakeTarget({2, 0});
    temple->myMage->critChance = 0;
    RunSeconds(temple->attackInterval - 0.05);
    EXPECT_LE(enemy.health, 1000 - temple->minRangedDamage);
    EXPECT_GE(enemy.health, 1000 - temple->maxRangedDamage);
}

TEST_F(Druids, ACriticalHitShowsOneWord) {
    MakeTarget({2, 0});
    temple->myMage->critChance = 100;
    RunSeconds(temple->attackInterval - 0.05);
    std::vector<Effect*> effects;
    world.Root().GetAll(effects);
    EXPECT_EQ(std::ranges::count(effects, int(EffectId::DEAD_VOICE_EFFECT), &Effect::id), 1);
}

TEST_F(Druids, TheDragonBreathesAtWalkersAndOnlySpitsAtFlyers) {
    MageDragon& dragon = HatchDragon(kFarPosition);
    EXPECT_LT((Vec2(dragon.Position()) - kFarPosition).Length(), 0.01f);
    Target& flyer = MakeTarget({6, 0}, 1000, 0, {UnitType::FLY});
    for (int i = 0; i < 40; ++i) {
        RunSeconds(0.1);
        ASSERT_FALSE(FindActive<DragonFire>());
    }
    EXPECT_LT(flyer.health, 1000);
    flyer.GetNode().Destroy();
    Target& walker = MakeTarget({6, 0});
    for (int i = 0; i < 100 && dragon.MyState() != MageDragon::AI_STATE::SKILL; ++i) RunSeconds(0.02);
    temple->HandleOnRallyPointChosen(kFarPosition, true);  // before the first flames: the breath is not lost
    RunSeconds(1.5);
    EXPECT_TRUE(FindActive<DragonFire>());
    EXPECT_LT(walker.health, 1000);
    temple->HandleOnRallyPointChosen({4, 0}, false);
    EXPECT_TRUE(FindActive<DragonFire>()) << "a refused rally point changes nothing";
    temple->HandleOnRallyPointChosen({3.5f, 0}, true);
    EXPECT_FALSE(FindActive<DragonFire>());
    RunSeconds(2);
    EXPECT_LT((Vec2(dragon.Position()) - Vec2(3.5f, 0)).Length(), 0.01f);
}

TEST_F(Druids, TheDragonReachesArchersAtTheirLongestRange) {
    HatchDragon(kFarPosition);
    const Target& archer = MakeTarget({kFarPosition.x + 2.85f, 0});  // longest range, plus the dragon's radius
    RunSeconds(5);
    EXPECT_LT(archer.health, 1000);
}

TEST_F(Druids, DeadDragonsHatchAgainAndASkillLevelHealsThem) {
    MageDragon& dragon = HatchDragon({1, 0});
    const float first = dragon.maxHealth;
    dragon.ReceiveAttack({100, DamageType::DIRECT, AttackType::AOE});
    EXPECT_EQ(dragon.health, first - 100);
    RunSeconds(4);
    EXPECT_GT(dragon.health, first - 100) << "regenerates at the rally point";
    temple->UpgradeSkill(0);
    EXPECT_GT(dragon.maxHealth, first);
    EXPECT_EQ(dragon.health, dragon.maxHealth);
    dragon.ReceiveAttack({BaseUnit::kKnockOutDamage, DamageType::KO, AttackType::AOE});
    ASSERT_TRUE(dragon.isDead);
    temple->UpgradeSkill(0);  // during the dragon's death animation
    RunSeconds(8);
    EXPECT_TRUE(dragon.IsActive());
    EXPECT_FALSE(dragon.isDead);
    EXPECT_EQ(dragon.MyState(), MageDragon::AI_STATE::IDLE);

    RunSeconds(16);  // until the skill is ready again
    dragon.ReceiveAttack({BaseUnit::kKnockOutDamage, DamageType::KO, AttackType::AOE});
    RunSeconds(0.8);
    EXPECT_FALSE(dragon.IsActive());
    RunSeconds(0.5);
    EXPECT_TRUE(dragon.IsActive());
    temple->OnSell();
    EXPECT_FALSE(dragon.IsActive());
    RunSeconds(20);
    EXPECT_FALSE(dragon.IsActive());
}

TEST_F(Druids, ADragonWaitsUntilTheGateIsOpen) {
    temple->UpgradeSkill(1);
    temple->HandleOnSecondRallyPointChosen(Vec3(2, 0), true);
    MakeTarget({2, 0}, 100000);
    for (int i = 0; i < 100 && !temple->myMage->myAnim->IsPlaying("timegate"); ++i) RunSeconds(0.02);
    temple->UpgradeSkill(0);
    RunSeconds(1);
    EXPECT_TRUE(FindActive<SpaceHole>());
    RunSeconds(1);
    EXPECT_TRUE(FindActive<MageDragon>());
}

TEST_F(Druids, TheGateOpensWhereWalkersWillBe) {
    temple->UpgradeSkill(1);
    temple->HandleOnSecondRallyPointChosen(Vec3(2, 0), true);
    temple->HandleOnSecondRallyPointChosen(Vec3(-2, 0), false);
    MakeTarget({2, 0}, 100000, 0, {UnitType::FLY});
    MakeTarget({-2, 0}, 100000);
    RunSeconds(3);
    EXPECT_FALSE(FindActive<SpaceHole>());
    MakeTarget({0.5f, 0}, 100000, 0.6f);  // in 0.2 s the target will be 0.67 s of walking away from the gate
    RunSeconds(0.6);
    EXPECT_FALSE(FindActive<SpaceHole>());
    RunSeconds(0.8);
    SpaceHole* hole = FindActive<SpaceHole>();
    ASSERT_TRUE(hole);
    EXPECT_EQ(Vec2(hole->GetNode().Position()).x, 2);
    RunSeconds(6);
    EXPECT_FALSE(FindActive<SpaceHole>()) << "the gate must wait for its cooldown";
}

TEST_F(Druids, TheGateDoesNotOpenForBosses) {
    temple->UpgradeSkill(1);
    temple->HandleOnSecondRallyPointChosen(Vec3(2, 0), true);
    const Target& first = MakeTarget({2, 0}, 100000, 0, {UnitType::GROUND, UnitType::BOSS});
    RunSeconds(1);
    MakeTarget({1.8f, 0}, 100000, 0, {UnitType::FLY});
    RunSeconds(2);
    EXPECT_TRUE(temple->mySkills[1].isReady);
    EXPECT_EQ(temple->target.Get(), &first) << "the druid looks for others, but goes on with her enemy";
}
