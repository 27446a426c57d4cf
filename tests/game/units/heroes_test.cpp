#include "test_battlefield.h"

#include "base/random.h"
#include "battle/heroes/cobble.h"
#include "battle/heroes/flying_movement_module.h"
#include "battle/heroes/garrick.h"
#include "battle/heroes/isolde.h"
#include "battle/heroes/ottoline.h"
#include "battle/heroes/percy.h"
#include "battle/heroes/rory.h"
#include "battle/heroes/tavish.h"
#include "battle/statuses/afflict.h"
#include "battle/units/health_events.h"
#include "design/upgrades/power_item_data.h"
#include "player/progress.h"

namespace {
struct HeroFights : testing::Test, TestBattlefield {};

// Counts damage by the same event as the game's statistics.
struct DamageTracker : Tracked {
    const BaseUnit* unit;
    float healthLost = 0;
    explicit DamageTracker(const BaseUnit& unit) : unit(&unit) {
        HealthEvents::DamageTaken.Add<&DamageTracker::OnDamageTaken>(this);
    }
    void OnDamageTaken(const ::Hit& hit) { healthLost += hit.victim == unit ? hit.damage : 0; }
};

// Counts deaths by the same event as the quests.
struct HeroDeathCounter : Tracked {
    int count = 0;
    HeroDeathCounter() { BattleEvents::HeroKilled.Add<&HeroDeathCounter::OnHeroKilled>(this); }
    void OnHeroKilled(BaseUnit*) { ++count; }
};

struct DodgingSkill : BaseHeroSkill, IDodge {
    bool TryDodge(const Hit& hit) override { return hit.attackType != AttackType::DAMAGE_OVER_TIME; }
};
}  // namespace

struct EachHero : testing::TestWithParam<int> {};
TEST_P(EachHero, FightsDiesAndRevives) {
    TestBattlefield field;
    const int id = GetParam();
    BaseHero& hero = field.SpawnHero(id);
    BaseEnemy& near = field.SpawnGoblin({-0.7f, 0}, 1e6f, 20);
    const DamageTracker tracker(hero);
    field.RunSeconds(6);
    EXPECT_GT(tracker.healthLost, 0);
    EXPECT_LT(near.health, near.maxHealth);
    EXPECT_LT(hero.health, hero.maxHealth);
    near.ReceiveAttack({BaseUnit::kKnockOutDamage, DamageType::KO, AttackType::AOE});
    field.RunSeconds(4);
    if (hero.shootingRange) {
        const BaseEnemy& far = field.SpawnGoblin({-2, 0});
        const Vec3 post = hero.Position();
        field.RunSeconds(4);
        EXPECT_LT(far.health, far.maxHealth) << "the hero shoots";
        EXPECT_EQ(hero.Position(), post) << "the hero shoots without walking";
    }
    hero.reviveTime = 2;
    field.DealDamage(hero, 1e9f);
    EXPECT_TRUE(hero.isDead);
    field.RunSeconds(1.5f);
    EXPECT_EQ(hero.myState, HeroState::DIE);
    field.RunSeconds(1);
    EXPECT_FALSE(hero.isDead);
    EXPECT_EQ(hero.health, hero.maxHealth);
}
INSTANTIATE_TEST_SUITE_P(HeroFights, EachHero, testing::Values(0, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13));

// A hero who has died on the way stays there after reviving, until the player gives a new order.
TEST_F(HeroFights, RevivedHeroesStayWhereTheyDied) {
    BaseHero& bram = SpawnHero(0);
    bram.reviveTime = 1;
    bram.OrderMove({6, 0, 0});
    RunSeconds(1);
    const Vec3 grave = bram.Position();
    ASSERT_GT(grave.x, 0.5f);
    ASSERT_LT(grave.x, 5);
    DealDamage(bram, 1e9f);
    RunSeconds(6);
    ASSERT_FALSE(bram.isDead);
    EXPECT_EQ(bram.Position(), grave);
}

// As a wolf Garrick runs to the enemy that his axe has hit, and the enemy waits for him.
TEST_F(HeroFights, EnemiesStopWaitingForGarrickWhenHeIsSentElsewhere) {
    auto& garrick = SpawnHero<Garrick>(11);
    const BaseEnemy& goblin = SpawnGoblin({-2, 0});
    RunSeconds(3);
    ASSERT_LT(goblin.health, goblin.maxHealth);
    garrick.Transform();
    EXPECT_EQ(goblin.target.Get(), &garrick);
    RunSeconds(0.2f);
    garrick.OrderMove({6, 0, 0});
    EXPECT_FALSE(goblin.target);
    EXPECT_EQ(goblin.aiState, AI_STATE::MOVE);
}

TEST_F(HeroFights, FlyingHeroesWalkShortDistances) {
    struct Case {
        int id;
        float far, near;
        bool isInTheAir;  // flies the short way, too
    };
    for (const Case& one : {Case{3, 5, 1, false}, Case{8, 5, 1, false}, Case{13, 5, 1, true}}) {
        BaseHero& hero = SpawnHero(one.id);
        auto& movement = *hero.movementModule->As<FlyingMovementModule>();
        hero.OrderMove({one.far, 0, 0});
        EXPECT_TRUE(movement.IsFlying()) << one.id;
        const float speed = movement.alwaysFlies ? hero.maxMoveSpeed : hero.fastMoveSpeed;
        RunSeconds(1);
        EXPECT_NEAR(hero.Position().x, speed, 0.1f) << one.id;
        RunSeconds(5);
        EXPECT_NEAR(hero.Position().x, one.far, 0.01f) << one.id;
        EXPECT_EQ(hero.myAnim->layer, Layer::UNITS) << one.id;
        hero.OrderMove({one.far - one.near, 0, 0});
        EXPECT_EQ(movement.IsFlying(), one.isInTheAir) << one.id;
        RunSeconds(2);
    }
    BaseHero& swan = *HeroSpawner::FindActiveHero(13);
    Afflict::Slow(swan, 50, 5);
    const float from = swan.Position().x;
    swan.OrderMove({from - 5, 0, 0});
    RunSeconds(1);
    EXPECT_NEAR(swan.Position().x, from - swan.maxMoveSpeed, 0.1f) << "Isolde cannot be slowed";
}

TEST_F(HeroFights, SlowsAffectHeroesExactlyAsLongAsTheyLast) {
    BaseHero& hero = SpawnHero(int(HeroType::Humphrey));
    RunSeconds(0.1f);
    for (const bool isMoving : {false, true}) {
        const Vec3 from = hero.Position();
        if (!isMoving) Afflict::Slow(hero, 50, 1);
        hero.OrderMove(from + Vec3{9, 0, 0});
        if (isMoving) Afflict::Slow(hero, 50, 1);
        RunSeconds(3);
        EXPECT_NEAR(hero.Position().x - from.x, 2.5f * hero.moveSpeed, 0.05f) << isMoving;
    }
}

// The enemy enters the hero's range before it enters the map.
TEST_F(HeroFights, HeroesAtTheEdgeOfTheMapBlockEnemiesThatEnter) {
    BaseHero& bram = SpawnHero(0);
    bram.movementModule->limitX = bram.movementModule->limitY = 1;
    RunSeconds(1);
    BaseEnemy& goblin = SpawnGoblin({-1.2f, 0});
    goblin.SetFacingRight(true);
    RunSeconds(1);
    EXPECT_FALSE(goblin.target);
    goblin.GetNode().SetPosition({-0.9f, 0, 0});
    RunSeconds(1);
    EXPECT_EQ(goblin.target.Get(), &bram);
}

// The enemy steps over the edge while the second hero is on the way.
TEST_F(HeroFights, HeroesHelpAgainstAnEnemyAtTheEdgeOfTheMap) {
    SpawnHero(0, {1.6f, 0});
    BaseEnemy& goblin = SpawnGoblin({0.9f, 0});
    goblin.SetFacingRight(true);
    RunSeconds(1);
    BaseHero& helper = SpawnHero(int(HeroType::Humphrey), {0.3f, 0.4f});
    helper.movementModule->limitX = helper.movementModule->limitY = 1;
    for (int i = 0; i < 60 && !helper.target; ++i) RunSeconds(1 / 60.0f);
    ASSERT_TRUE(helper.target && !helper.isBlocking);
    goblin.GetNode().SetPosition({1.1f, 0, 0});
    RunSeconds(1);
    EXPECT_TRUE(helper.isInPosition);
}

// The stun comes before the hero has taken the first step.
TEST_F(HeroFights, EnemiesDoNotWaitForAHeroWhoIsStunned) {
    const BaseHero& bram = SpawnHero(0);
    const BaseEnemy& goblin = SpawnGoblin({-0.9f, 0});
    for (int i = 0; i < 60 && !goblin.target; ++i) RunSeconds(1 / 60.0f);
    ASSERT_EQ(goblin.target.Get(), &bram);
    Afflict::Stun(*goblin.target, 5);
    EXPECT_FALSE(goblin.target);
}

// As a wolf Garrick has no axe to throw.
TEST_F(HeroFights, HeroesApproachEnemiesThatShootFromOutOfReach) {
    auto& garrick = SpawnHero<Garrick>(11);
    garrick.Transform();
    BaseEnemy& goblin = SpawnGoblin({-2.4f, 0});
    RunSeconds(6);
    ASSERT_EQ(garrick.myState, HeroState::RALLY);
    DealDamage(garrick, 1, AttackType::DAMAGE_OVER_TIME, &goblin);
    EXPECT_EQ(garrick.myState, HeroState::RALLY) << "the goblin may have gone long ago";
    DealDamage(garrick, 1, AttackType::RANGED, &goblin);
    RunSeconds(3);
    EXPECT_EQ(goblin.target.Get(), &garrick);
}

TEST_F(HeroFights, AStunEndsTheWalkOfHeroesWhoHaveJustComeIntoShootingRange) {
    BaseHero& sable = SpawnHero(int(HeroType::Sable));
    BaseEnemy& goblin = SpawnGoblin({-sable.shootingRange->Radius() - 0.5f, 0});
    RunSeconds(6);
    ASSERT_EQ(sable.myState, HeroState::RALLY);
    DealDamage(sable, 1, AttackType::RANGED, &goblin);
    for (int i = 0; i < 60 && !sable.target; ++i) RunSeconds(1 / 60.0f);
    ASSERT_TRUE(sable.isShooting && sable.myAnim->IsTag("move"));
    Afflict::Stun(sable, 1);
    RunSeconds(0.1f);
    EXPECT_TRUE(sable.myAnim->IsTag("idle"));
}

TEST_F(HeroFights, HeroesStopWhenTheirTargetDiesBeforeTheyReachIt) {
    auto& garrick = SpawnHero<Garrick>(11);
    RunSeconds(0.1f);
    const auto expectStop = [&](BaseEnemy& goblin) {
        ASSERT_EQ(garrick.target, &goblin);
        ASSERT_TRUE(garrick.myAnim->IsTag("move"));
        DealDamage(goblin, 1e9f);
        RunSeconds(0.1f);
        const Vec3 place = garrick.Position();
        EXPECT_TRUE(garrick.myAnim->IsTag("idle"));
        RunSeconds(0.5f);
        EXPECT_EQ(garrick.Position(), place);
    };
    BaseEnemy& near = SpawnGoblin({-0.2f, 1});
    RunSeconds(0.2f);
    expectStop(near);
    BaseEnemy& far = SpawnGoblin({1.8f, 0});
    RunSeconds(2);
    garrick.Transform();  // Garrick now runs to the enemy that his axe has hit
    RunSeconds(0.2f);
    expectStop(far);
}

TEST_F(HeroFights, HeroesStandStillToShoot) {
    BaseHero& wren = SpawnHero(2);
    wren.movementModule->SetRallyPoint({5, 0, 0});
    RunSeconds(2);
    ASSERT_EQ(wren.myState, HeroState::MOVE);
    SpawnGoblin(Vec2(wren.Position()) + Vec2{0, 2});
    RunSeconds(0.2f);
    ASSERT_TRUE(wren.isShooting);
    const Vec3 place = wren.Position();
    RunSeconds(0.5f);
    EXPECT_EQ(wren.Position(), place);
}

TEST_F(HeroFights, FlyersCannotBeBlocked) {
    constexpr int kMoth = 14;
    BaseHero& hero = SpawnHero(0);
    BaseEnemy& moth = SpawnGoblin({-0.7f, 0}, 1e6f, 0, kMoth);
    ASSERT_TRUE(moth.IsType(UnitType::FLY));
    RunSeconds(6);
    EXPECT_FALSE(moth.target);
    EXPECT_EQ(moth.health, moth.maxHealth);
    ASSERT_EQ(hero.myState, HeroState::RALLY);
    moth.GetNode().SetPosition({-2, 0, 0});
    DealDamage(hero, 1, AttackType::RANGED, &moth);
    RunSeconds(1);
    EXPECT_EQ(hero.Position().x, 0) << "the hero does not run to a flyer";
}

TEST_F(HeroFights, AHelperWhoLeavesDoesNotFreeTheEnemy) {
    BaseHero& first = SpawnHero(0);
    BaseEnemy& goblin = SpawnGoblin({-0.7f, 0});
    RunSeconds(2);
    ASSERT_EQ(goblin.target.Get(), &first);
    BaseHero& helper = SpawnHero(2, {-0.9f, 0.2f});
    RunSeconds(2);
    ASSERT_EQ(helper.target.Get(), &goblin);
    helper.OrderMove({5, 0, 0});
    RunSeconds(0.1f);
    EXPECT_EQ(goblin.target.Get(), &first);
}

// When the helper arrives, the blocker is dead and the enemy has walked on.
TEST_F(HeroFights, LateHelpersBlockTheEnemyThemselves) {
    auto lane = std::make_shared<Lane>();
    for (Vec2 point : {Vec2{-4, 0}, Vec2{6, 0}}) lane->AddPoint(point);
    BaseHero &one = SpawnHero(0), &other = SpawnHero(6, {-0.05f, 0.3f});
    BaseEnemy& goblin = SpawnGoblin({-1.5f, 0});
    goblin.lane = lane;
    goblin.PlaceOnLane({-1.5f, 0});
    for (int i = 0; i < 300 && !(one.target && other.target); ++i) RunSeconds(1 / 60.0f);
    BaseHero& helper = goblin.target.Get() == &one ? other : one;
    ASSERT_TRUE(helper.target && !helper.isBlocking && !helper.isInPosition);
    DealDamage(*goblin.target, 1e9f);
    for (int i = 0; i < 300 && !helper.isInPosition; ++i) RunSeconds(1 / 60.0f);
    EXPECT_EQ(goblin.target.Get(), &helper);
    const Vec3 place = goblin.Position();
    RunSeconds(1);
    EXPECT_EQ(goblin.Position(), place) << "the helper has stopped the goblin";
}

TEST_F(HeroFights, WrensAttackSpeedGrowsWithHerDamage) {
    constexpr int kQuickQuiver = 2;
    Profile<Progress>().GetHeroItem(2)->GetSkill(kQuickQuiver)->level = 5;
    BaseHero& wren = SpawnHero(2);
    const float interval = wren.attackInterval;
    wren.maxRangedDamage.Add(this, 100);
    RunSeconds(1.1f);
    EXPECT_LT(wren.attackInterval, interval * 0.95f);
    wren.maxRangedDamage.RemoveModifier(this);
    RunSeconds(1.1f);
    EXPECT_NEAR(wren.attackInterval, interval, 0.001f);

    BaseHeroDataModule::buffProviders.push_back([](int, GameMode) {  // such as the cup's boost
        auto buff = std::make_shared<StatBuffData>();
        buff->statType = StatType::DAMAGE, buff->value = 100;
        return BaseHeroDataModule::Buffs{buff};
    });
    const BaseHero& boosted = SpawnHero(2);
    BaseHeroDataModule::buffProviders.pop_back();
    RunSeconds(1.1f);
    EXPECT_LT(boosted.attackInterval, interval * 0.95f);
}

TEST_F(HeroFights, PercysImagesDoNotCountAsPercy) {
    const HeroDeathCounter heroDeaths;
    auto& percy = SpawnHero<Percy>(3);
    percy.damageReduction = 0.3f;
    DealDamage(percy, 100);
    EXPECT_NEAR(percy.health, percy.maxHealth - 70, 0.01f);
    percy.Heal(50);
    EXPECT_NEAR(percy.health, percy.maxHealth - 20, 0.01f);

    percy.myAnim->SetFigure("Figures/percy_1");
    Percy& image = *percy.SummonMirrorImage({1, 0, 0}, 0.5f, 20, 1);
    EXPECT_EQ(image.myAnim->figure, "Figures/percy_1") << "it wears his skin";
    EXPECT_FLOAT_EQ(image.health, percy.maxHealth / 2);
    EXPECT_FALSE(image.IsRealHero());
    image.OrderMove({5, 5, 0});
    RunSeconds(3);
    EXPECT_NEAR(image.Position().x, 1, 0.01f) << "an image takes no orders and stays near Percy";
    percy.OrderMove({-4, 0, 0});
    RunSeconds(8);
    EXPECT_LT(Vec2(image.Position() - percy.Position()).Length(), 1.1f);

    DealDamage(image, 1e9f);
    RunSeconds(3.2f);
    EXPECT_FALSE(image.IsActive());
    Percy* reused = percy.SummonMirrorImage({0, 0, 0}, 0.5f, 2, 1);
    EXPECT_EQ(reused, &image);
    EXPECT_FLOAT_EQ(reused->health, percy.maxHealth / 2) << "a reused image has the same strength";
    RunSeconds(2.2f);
    EXPECT_TRUE(reused->isDead) << "the image has lived its time";

    EXPECT_EQ(heroDeaths.count, 0);
    DealDamage(percy, 1e9f);
    EXPECT_EQ(heroDeaths.count, 1);
}

TEST_F(HeroFights, PercysImagesStealLifeAndStayOnTheMapAsHeDoes) {
    Battle::Current().heroLimitX = Battle::Current().heroLimitY = 1.5f;
    Percy& image = *SpawnHero<Percy>(3, {-1, 0}).SummonMirrorImage({1, 0, 0}, 0.5f, 20, 1);
    image.lifeSteal = 1;
    const BaseEnemy& outside = SpawnGoblin({1.6f, 0});
    RunSeconds(3);
    EXPECT_EQ(outside.health, outside.maxHealth);
    image.SetHealth(1);
    SpawnGoblin({0.5f, 0});
    RunSeconds(3);
    EXPECT_GT(image.health, 1);
}

// A new level would show a message and heal Sir Cobble.
TEST_F(HeroFights, SirCobbleGainsNoExperience) {
    BaseHero &bram = SpawnHero(0), &cobble = SpawnHero(int(HeroType::Cobble), {0.5f, 0});
    BaseEnemy& goblin = SpawnGoblin({1, 0});
    goblin.expGain = 1'000'000;
    RunSeconds(0.1f);
    const int before = cobble.level;
    DealDamage(goblin, 1e9f);
    EXPECT_GT(bram.level, before);
    EXPECT_EQ(cobble.level, before);
}

TEST_F(HeroFights, SirCobbleObeysAnOrderFromBeforeHisLanding) {
    auto& cobble = SpawnHero<Cobble>(int(HeroType::Cobble));
    cobble.Summon({}, std::make_shared<CobbleItemData>());
    RunSeconds(0.3f);
    cobble.OrderMove({2, 0, 0});
    RunSeconds(8);
    EXPECT_EQ(cobble.Position().x, 2);
}

TEST_F(HeroFights, OttolineTeleportsLongDistances) {
    auto& ottoline = SpawnHero<Ottoline>(5);
    ottoline.OrderMove({5, 0, 0});
    EXPECT_FALSE(ottoline.CanAutoSelectSkill());
    RunSeconds(0.3f);
    EXPECT_EQ(ottoline.Position().x, 0);
    RunSeconds(0.3f);
    EXPECT_EQ(ottoline.Position().x, 5);
    RunSeconds(0.8f);
    EXPECT_EQ(ottoline.myState, HeroState::IDLE);
    ottoline.OrderMove({3, 0, 0});
    RunSeconds(1);
    EXPECT_NEAR(ottoline.Position().x, 4, 0.1f) << "Ottoline walks short distances";

    RunSeconds(2);
    ottoline.OrderMove({-5, 0, 0});
    RunSeconds(0.2f);
    ottoline.Stun(1);
    EXPECT_TRUE(ottoline.myAnim->IsTag("idle")) << "a stun interrupts the teleport";
    RunSeconds(0.9f);
    EXPECT_EQ(ottoline.Position().x, 3);
    ottoline.RemoveStun();
    RunSeconds(3);
    EXPECT_EQ(ottoline.Position().x, -5) << "the order is carried out after the stun";
}

TEST_F(HeroFights, OttolineCastsAsSoonAsSheArrives) {
    auto& ottoline = SpawnHero<Ottoline>(5);
    const Vec3 place{5, 0, 0};
    ottoline.OrderMove(place);
    RunSeconds(0.8f);
    ottoline.OrderSkill(place);  // the destination of the move before
    RunSeconds(0.7f);
    EXPECT_TRUE(ottoline.myAnim->IsTag("skill0"));
    RunSeconds(5);
    EXPECT_EQ(ottoline.myState, HeroState::RALLY);

    ottoline.OrderMove({});
    RunSeconds(0.3f);
    ottoline.StartAiming();
    EXPECT_TRUE(ottoline.myAnim->IsTag("move"));
    RunSeconds(2);
    EXPECT_EQ(ottoline.Position().x, 0);
    EXPECT_TRUE(ottoline.myAnim->IsTag("skill0")) << "Ottoline prepares to cast while the player aims";
    ottoline.CancelAiming();
    RunSeconds(5);
    EXPECT_EQ(ottoline.myState, HeroState::RALLY);
}

TEST_F(HeroFights, GarrickRunsToTheEnemyHitByHisAxe) {
    auto& garrick = SpawnHero<Garrick>(11);
    BaseEnemy &first = SpawnGoblin({-1.9f, 0}), &behind = SpawnGoblin({-2.6f, 0});
    RunSeconds(3);
    EXPECT_LT(first.health, first.maxHealth);
    EXPECT_LT(behind.health, behind.maxHealth) << "the axe flies on through its target";
    garrick.Transform();
    EXPECT_EQ(first.target, &garrick);
    EXPECT_FALSE(garrick.FindRangedTarget());
    const float before = first.health;
    RunSeconds(4);
    EXPECT_LT(Vec2(garrick.Position() - first.Position()).Length(), 1);
    EXPECT_LT(first.health, before) << "the wolf fights in melee";
    garrick.Transform();
    EXPECT_EQ(garrick.attackRange, garrick.maxAttackRange);
    garrick.Transform();
    garrick.reviveTime = 0.5f;
    DealDamage(garrick, 1e9f);
    RunSeconds(1);
    EXPECT_FALSE(garrick.IsWolf());
}

// Near a barracks the axe often hits an enemy that soldiers already block.
TEST_F(HeroFights, GarrickHelpsTheBlockerOfTheEnemyHitByHisAxe) {
    auto& garrick = SpawnHero<Garrick>(11);
    BaseHero& bram = SpawnHero(0, {-1.9f, 0});
    const BaseEnemy& goblin = SpawnGoblin({-2.3f, 0});
    RunSeconds(3);
    ASSERT_EQ(goblin.target, &bram);
    garrick.Transform();
    RunSeconds(3);
    EXPECT_EQ(garrick.target, &goblin);
    EXPECT_LT(Vec2(garrick.Position() - goblin.Position()).Length(), 1);
    garrick.OrderMove({6, 0, 0});
    RunSeconds(0.5f);
    EXPECT_EQ(goblin.target, &bram) << "Bram still blocks the goblin";
}

TEST_F(HeroFights, HelpersFollowAnEnemyThatWalksOnToAnotherBlocker) {
    BaseHero& bram = SpawnHero(0);
    BaseEnemy& goblin = SpawnGoblin({0.7f, 0});
    RunSeconds(2);
    for (const float seconds : {0.1f, 3.f}) {  // the helper is on the way, or has arrived
        goblin.GetNode().SetPosition({0.7f, 0});
        BaseHero& helper = SpawnHero(6, {0.7f, 1.2f});
        RunSeconds(seconds);
        ASSERT_EQ(goblin.target, &bram);
        ASSERT_EQ(helper.target, &goblin);
        const Vec3 place = helper.movementModule->destination;
        goblin.GetNode().SetPosition(place - Vec3{1.5f, 0});  // still in the helper's range
        RunSeconds(3);
        EXPECT_EQ(helper.target, &goblin);
        EXPECT_LT(Vec2(helper.Position() - goblin.Position()).Length(), 1);
        helper.GetNode().SetActive(false);
    }
}

TEST_F(HeroFights, SkillsCanDodgeAHit) {
    auto& tavish = SpawnHero(12);
    tavish.skillModule.autoSkills.push_back(&tavish.GetNode().Add<DodgingSkill>());
    DealDamage(tavish, 50, AttackType::MELEE);
    EXPECT_EQ(tavish.health, tavish.maxHealth);
    DealDamage(tavish, 50, AttackType::DAMAGE_OVER_TIME);
    EXPECT_EQ(tavish.health, tavish.maxHealth - 50);
}

TEST_F(HeroFights, MortimerFinishesHisCastBeforeHeMoves) {
    BaseHero& mortimer = SpawnHero(4);
    mortimer.SetAnimation("skill0");
    mortimer.OrderMove({3, 0, 0});
    EXPECT_EQ(mortimer.myState, HeroState::MOVE);
    RunSeconds(0.5f);
    EXPECT_EQ(mortimer.Position().x, 0);
    RunSeconds(1.2f);
    EXPECT_GT(mortimer.Position().x, 0.5f);
}

TEST_F(HeroFights, SkillsCanEndBeforeTheirClip) {
    BaseHero& bram = SpawnHero(0);
    BaseHeroSkill& skill = *bram.skillModule.AllSkills().at(0);
    bram.SetAnimation("skill0");
    bram.SetState(HeroState::SKILL);
    skill.EndSkillAfterClip();
    RunSeconds(0.2f);
    EXPECT_FALSE(bram.skillModule.isSkillFinished);
    skill.EndSkill();
    EXPECT_TRUE(bram.skillModule.isSkillFinished);
    EXPECT_EQ(bram.myState, HeroState::IDLE);
    EXPECT_TRUE(bram.canAttack);
}

TEST_F(HeroFights, RorysGaugeOnlyRunsDownWhileHeIsPoweredUp) {
    auto& rory = SpawnHero<Rory>(7);
    rory.stackBar->maxStacks = 10;
    rory.stackBar->SetStacks(10);
    EXPECT_TRUE(rory.stackBar->IsFull());
    rory.SetPoweredUp(true);
    rory.stackBar->AnimateTo(5);
    rory.AddStack();
    EXPECT_EQ(rory.stackBar->Stacks(), 5);
    rory.SetPoweredUp(false);
    rory.stackBar->SetStacks(-3);
    rory.AddStack();
    EXPECT_EQ(rory.stackBar->Stacks(), 1);
}

TEST_F(HeroFights, IsoldesBladesHitAllEnemiesInTheirPath) {
    auto& isolde = SpawnHero<Isolde>(13);
    isolde.maxLifeSteal = isolde.lifeSteal = 0.5f;
    isolde.armor = 0;
    isolde.health -= 100;
    const float before = isolde.health;
    BaseEnemy &aim = SpawnGoblin({-2, 0}), &behind = SpawnGoblin({-3.5f, 0});
    isolde.regenRate = 0;
    RunSeconds(1.5f);
    EXPECT_LT(aim.health, aim.maxHealth);
    EXPECT_LT(behind.health, behind.maxHealth);
    EXPECT_GT(isolde.health, before);
}

TEST_F(HeroFights, TavishHasOtherAttackClipsInRage) {
    auto& tavish = SpawnHero<Tavish>(12);
    std::set<std::string> calm, enraged;
    for (int i = 0; i < 200; ++i) {
        tavish.isEnraged = i % 2;
        tavish.StartMeleeAttack();
        (tavish.isEnraged ? enraged : calm).insert(tavish.myAnim->CurrentClip());
    }
    EXPECT_EQ(calm, (std::set<std::string>{"attack", "attack1", "attack2"}));
    EXPECT_EQ(enraged, (std::set<std::string>{"attack3", "attack4", "attack5"}));
}

TEST_F(HeroFights, BattlesCanBuffHeroStats) {
    const auto buffed = [](StatType type, float value, bool isRatio, float current) {
        StatBuffData buff;
        buff.statType = type, buff.value = value, buff.isRatio = buff.isApplyBase = isRatio;
        return BaseHeroDataModule::BuffedValue(buff, current);
    };
    EXPECT_NEAR(buffed(StatType::ATTACK_SPEED, 0.5f, false, 1), 0.667f, 0.001f) << "more attacks a second";
    EXPECT_EQ(buffed(StatType::ATTACK_SPEED, 100, false, 1), 0.125f);
    EXPECT_EQ(buffed(StatType::TIME_RESPAWN, 4, false, 20), 16);
    EXPECT_EQ(buffed(StatType::TIME_RESPAWN, 40, false, 20), 3);
    EXPECT_FLOAT_EQ(buffed(StatType::HEALTH, 0.1f, true, 200), 220);

    const BaseHero &alone = SpawnHero(0), &otherAlone = SpawnHero(4);
    BaseHeroDataModule::buffProviders.push_back([](int heroId, GameMode) {
        auto buff = std::make_shared<StatBuffData>();
        buff->statType = StatType::DAMAGE, buff->value = 0.5f, buff->isRatio = buff->isApplyBase = true;
        return heroId == 0 ? BaseHeroDataModule::Buffs{buff} : BaseHeroDataModule::Buffs{};
    });
    const BaseHero &helped = SpawnHero(0), &other = SpawnHero(4);
    BaseHeroDataModule::buffProviders.pop_back();
    EXPECT_FLOAT_EQ(helped.maxDamage, alone.maxDamage * 1.5f);
    EXPECT_EQ(helped.minRangedDamage, 0) << "the bonus gives no ranged damage to a melee hero";
    EXPECT_EQ(other.maxDamage, otherAlone.maxDamage);
}
