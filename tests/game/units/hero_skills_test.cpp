#include "test_battlefield.h"

#include "base/types/hero_type.h"
#include "battle/enemies/base_enemy_skill.h"
#include "battle/heroes/garrick.h"
#include "battle/heroes/percy.h"
#include "battle/heroes/rory.h"
#include "battle/heroes/sable.h"
#include "battle/heroes/tavish.h"
#include "battle/heroes/wolfcub_hero.h"
#include "battle/statuses/affect_stat_effect.h"
#include "battle/statuses/afflict.h"
#include "battle/statuses/extend_life_time_effect.h"
#include "battle/towers/soldiers/dragoon_soul.h"
#include "battle/towers/soldiers/soldier.h"
#include "battle/towers/soldiers/soldier_spawner.h"
#include "design/skills/garrick_skills.h"
#include "design/skills/isolde_skills.h"
#include "design/skills/rory_skills.h"
#include "design/skills/tavish_skills.h"
#include "ids/effect_id.h"
#include "ids/enemy_id.h"
#include "ids/soldier_id.h"
#include "player/progress.h"
#include "player/shop/purple_towers.h"

namespace {
struct HeroSkillsInBattle : testing::Test, TestBattlefield {
    HeroSkillsInBattle() : TestBattlefield(GameMode::HERO_TRIAL) {}
    static void MeleeHit(BaseUnit& victim, BaseUnit& by, float damage = 1) {
        victim.ReceiveAttack({damage, DamageType::DIRECT, AttackType::MELEE, &by});
    }
};

// The skill that the player casts, at one of three enemies beside each other.
struct CastCase {
    int id;
    float minDamageShare;  // share of the enemies' maximum health that the skill takes at least; 0 if it helps allies
};
}  // namespace

struct EachCast : testing::TestWithParam<CastCase> {};
TEST_P(EachCast, HurtsEnemiesAndLetsTheHeroFightOn) {
    TestBattlefield field(GameMode::HERO_TRIAL);
    BaseHero& hero = field.SpawnHero(GetParam().id);
    ASSERT_EQ(hero.skillModule.AllSkills().size(), 4u);
    const bool isCastAtHero = !hero.skillModule.PlayerSkill()->needsTargetPosition;
    const float x = isCastAtHero ? -0.9f : -2.2f;
    BaseEnemy* enemies[] = {&field.SpawnGoblin({x, 0}, 1000), &field.SpawnGoblin({x - 0.2f, 0.2f}, 1000),
                            &field.SpawnGoblin({x, -0.2f}, 1000)};
    hero.canAttack = false;  // only the skill counts
    field.RunSeconds(0.1f);
    hero.OrderSkill({x, 0, 0});
    field.RunSeconds(9);
    for (BaseEnemy* enemy : enemies) {
        EXPECT_LE(enemy->health, enemy->maxHealth * (1 - GetParam().minDamageShare));
        enemy->ReceiveAttack({BaseUnit::kKnockOutDamage, DamageType::KO, AttackType::AOE});
    }
    EXPECT_NE(hero.myState, HeroState::SKILL);
    EXPECT_TRUE(hero.movementModule->acceptsOrders);
    const BaseEnemy& next = field.SpawnGoblin(Vec2(hero.Position()) + Vec2{-0.8f, 0});
    field.RunSeconds(6);
    EXPECT_LT(next.health, next.maxHealth);
}
INSTANTIATE_TEST_SUITE_P(HeroSkillsInBattle, EachCast,
                         testing::Values(CastCase{2, 0.02f}, CastCase{3, 0}, CastCase{4, 0.05f}, CastCase{5, 0.02f},
                                         CastCase{6, 0}, CastCase{7, 0.02f}, CastCase{8, 0.04f}, CastCase{9, 0},
                                         CastCase{10, 0.05f}, CastCase{11, 0}, CastCase{12, 0.02f},
                                         CastCase{13, 0.02f}),
                         [](const auto& one) { return "Hero" + std::to_string(one.param.id); });

// A move order interrupts the casts of some heroes. The others move as soon as the cast is over.
TEST_P(EachCast, MoveOrdersDuringACastAreCarriedOut) {
    for (const float pause : {0.1f, 0.3f, 0.6f}) {
        TestBattlefield field(GameMode::HERO_TRIAL);
        BaseHero& hero = field.SpawnHero(GetParam().id);
        field.SpawnGoblin({-1, 0});
        field.RunSeconds(0.1f);
        hero.OrderSkill({-1, 0, 0});
        field.RunSeconds(pause);
        hero.OrderMove({2, 0, 0});
        field.RunSeconds(5);
        EXPECT_NEAR(hero.Position().x, 2, 0.1f) << "sent after " << pause << " s";
        EXPECT_FALSE(hero.movementModule->hasPendingMove);
    }
}

TEST_F(HeroSkillsInBattle, BramFliesUntilTheHammerFalls) {
    constexpr float kFrame = 1 / 60.0f, kDistance = 2.4f;
    BaseHero& bram = SpawnHero(0);
    RunSeconds(0.1f);
    bram.OrderSkill({-kDistance, 0, 0});
    float longestStep = 0;
    for (int i = 0; i < 60; ++i) {
        const Vec2 before = bram.Position();
        RunSeconds(kFrame);
        longestStep = std::max(longestStep, (Vec2(bram.Position()) - before).Length());
    }
    EXPECT_NEAR(bram.Position().x, -kDistance, 0.01f);
    EXPECT_LT(longestStep, 1.5f * kDistance / 0.4f * kFrame);
}

TEST_F(HeroSkillsInBattle, OrdersDuringASilenceAreCarriedOutAfterIt) {
    BaseHero& hero = SpawnHero(2);
    RunSeconds(0.1f);
    hero.isSilenced = true;
    hero.OrderSkill({-1, 0, 0});
    RunSeconds(1);
    EXPECT_TRUE(hero.skillModule.hasPendingSkill);
    hero.isSilenced = false;
    RunSeconds(3);
    EXPECT_FALSE(hero.skillModule.hasPendingSkill);
}

// No stun may interrupt Sable's step aside or Garrick's revenge for a cub.
TEST_F(HeroSkillsInBattle, SomeCastsCannotBeInterrupted) {
    for (const auto& [id, skill] : {std::pair(10, 2), std::pair(11, 3)}) {
        SCOPED_TRACE(id);
        BaseHero& hero = SpawnHero(id, {float(id), 0});
        SpawnGoblin({float(id) - 0.6f, 0});
        for (int i = 0; i < 300 && !(hero.isInPosition && hero.skillModule.isSkillFinished); ++i) RunSeconds(1 / 60.0f);
        ASSERT_TRUE(hero.target);
        hero.skillModule.GetSkill(skill)->PlaySkill();
        RunSeconds(0.2f);
        Afflict::Stun(hero, 1);
        EXPECT_FALSE(hero.IsStunned());
        RunSeconds(2.1f);
        Afflict::Stun(hero, 1);
        EXPECT_TRUE(hero.IsStunned()) << "the protected cast is over";
    }
}

TEST_F(HeroSkillsInBattle, AreaAttacksMissSableWhileSheStepsAside) {
    BaseHero& sable = SpawnHero(10);
    BaseEnemy& goblin = SpawnGoblin({-0.6f, 0});
    for (int i = 0; i < 300 && !(sable.isInPosition && sable.skillModule.isSkillFinished); ++i) RunSeconds(1 / 60.0f);
    ASSERT_TRUE(sable.target);
    sable.skillModule.GetSkill(2)->PlaySkill();
    EXPECT_TRUE(goblin.OpponentsWithin(3).empty());
    RunSeconds(1.1f);
    EXPECT_FALSE(goblin.OpponentsWithin(3).empty());
}

TEST_F(HeroSkillsInBattle, GarrickIsNotHealedWhileHeChangesForm) {
    auto& garrick = SpawnHero<Garrick>(11);
    garrick.lifeSteal = 1;
    RunSeconds(0.1f);
    garrick.OrderSkill({0, 0, 0});
    RunSeconds(0.3f);
    garrick.SetHealth(100);
    garrick.Heal(50);
    garrick.onHeroAttackHit.Raise();
    EXPECT_EQ(garrick.health, 100);
}

TEST_F(HeroSkillsInBattle, PercysImagesCopyHisStatsInTrials) {
    auto& percy = SpawnHero<Percy>(3);
    const Percy& image = *percy.SummonMirrorImage({1, 0, 0}, 0.5f, 20, 1);
    EXPECT_FLOAT_EQ(image.maxHealth, percy.maxHealth / 2);
    EXPECT_FLOAT_EQ(image.maxDamage, percy.maxDamage / 2);
}

TEST_F(HeroSkillsInBattle, PercyIsNotHealedByAttacksInALargeCrowd) {
    BaseHero& percy = SpawnHero(3);
    for (int i = 0; i < 40; ++i) SpawnGoblin({0.5f, 0}).canAttack = false;
    RunSeconds(0.3f);
    percy.SetHealth(percy.maxHealth / 2);
    DealDamage(percy, 100);
    EXPECT_LE(percy.health, percy.maxHealth / 2);
}

TEST_F(HeroSkillsInBattle, IsoldesStormCutsOnceASecond) {
    BaseHero& isolde = SpawnHero(13);
    isolde.canFight = false;  // only the skill counts
    RunSeconds(0.1f);
    for (const float delay : {0.f, 1.5f}) {
        BaseEnemy& goblin = SpawnGoblin({-2.2f, 0});
        auto* skill = isolde.skillModule.PlayerSkill();
        auto* numbers = dynamic_cast<IsoldeSkillData0*>(skill->skillData.get());
        numbers->damageBlade = 0;
        numbers->damageDelay = delay;
        isolde.OrderSkill({-2.2f, 0, 0});
        int cuts = 0;
        float health = goblin.health, first = 0, last = 0;
        for (int frame = 0; frame < 60 * 8; ++frame) {
            RunSeconds(1 / 60.0f);
            if (std::exchange(health, goblin.health) <= goblin.health) continue;
            (cuts++ ? last : first) = float(frame) / 60;
        }
        EXPECT_EQ(cuts, 3);
        EXPECT_NEAR(last - first, 2, 0.1f);
        goblin.ReturnToPool();
    }
}

TEST_F(HeroSkillsInBattle, CelandineKeepsHerSkillReadyWhileCursed) {
    BaseHero& celandine = SpawnHero(9);
    RunSeconds(0.1f);
    celandine.SetHealth(10);
    RunSeconds(2);
    EXPECT_TRUE(celandine.skillModule.GetSkill(1)->isReady) << "no other unit near to heal";
    celandine.skillModule.canCast = false;
    SpawnHero(0, {0.6f, 0});
    RunSeconds(2);
    EXPECT_TRUE(celandine.skillModule.GetSkill(1)->isReady);
    celandine.skillModule.canCast = true;
    RunSeconds(2);
    EXPECT_FALSE(celandine.skillModule.GetSkill(1)->isReady);
}

TEST_F(HeroSkillsInBattle, WolfCubsDoNotInheritGarricksTemporaryBonuses) {
    BaseHero& garrick = SpawnHero(11);
    RunSeconds(5);
    AffectStatEffect::ChangeStat(garrick, EFFECT_TYPE::ATTACK_DAMAGE, StatType::DAMAGE, {.fraction = 0.5f}, 15);
    RunSeconds(14);
    std::vector<WolfcubHero*> cubs;
    World::Get().Root().GetAll(cubs);
    ASSERT_EQ(cubs.size(), 2u);
    EXPECT_EQ(cubs[0]->maxDamage, cubs[1]->maxDamage);
}

// An order ends the clip of the change, but not the change. It would cut off the call.
TEST_F(HeroSkillsInBattle, GarrickCallsNoWolfCubWhileHeChangesForm) {
    auto& garrick = SpawnHero<Garrick>(11);
    garrick.OrderSkill(garrick.Position());
    garrick.OrderMove({0.1f, 0, 0});
    for (int i = 0; i < 40 && !garrick.IsWolf(); ++i) {
        RunSeconds(0.05f);
        EXPECT_FALSE(garrick.myAnim->CurrentClip().starts_with("skill2")) << i;
    }
    EXPECT_TRUE(garrick.IsWolf());
}

// Garrick calls the next cub right after a fight, before he walks back to his post.
TEST_F(HeroSkillsInBattle, HeroesFinishASkillBeforeTheyWalkBack) {
    const BaseHero& garrick = SpawnHero(11);
    RunSeconds(3);
    BaseEnemy& goblin = SpawnGoblin({-1.6f, 0}, 1e6f);
    RunSeconds(16);
    ASSERT_LT(garrick.Position().x, -1) << "he fights away from his post";
    goblin.ReturnToPool();
    RunSeconds(2);
    std::vector<WolfcubHero*> cubs;
    World::Get().Root().GetAll(cubs);
    EXPECT_EQ(cubs.size(), 2u);
    for (const WolfcubHero* cub : cubs) EXPECT_LT(Vec2(cub->Position()).Length(), 1) << "cubs wait at his post";
}

// Garrick calls wolf cubs while he has nothing else to do.
TEST_F(HeroSkillsInBattle, HeroesFightEnemiesThatComeDuringASkill) {
    for (const float distance : {0.8f, 2.f}) {
        BaseHero& garrick = SpawnHero(11, {0, distance * 5});
        for (int i = 0; i < 60 && garrick.skillModule.isSkillFinished; ++i) RunSeconds(1 / 60.0f);
        ASSERT_FALSE(garrick.skillModule.isSkillFinished);
        const BaseEnemy& goblin = SpawnGoblin({-distance, distance * 5});
        RunSeconds(3);
        EXPECT_EQ(garrick.target.Get(), &goblin) << distance;
    }
}

TEST_F(HeroSkillsInBattle, HelpersFinishTheirSkillWhenTheBlockerDies) {
    SpawnHero(3);
    BaseEnemy& goblin = SpawnGoblin({-0.7f, 0});
    RunSeconds(1);
    BaseHero& bram = SpawnHero(0, {-1.2f, 0.2f});
    for (int i = 0; i < 300 && bram.skillModule.isSkillFinished; ++i) RunSeconds(1 / 60.0f);
    ASSERT_FALSE(bram.skillModule.isSkillFinished);
    ASSERT_FALSE(bram.isBlocking);
    DealDamage(*goblin.target, 1e9f);
    RunSeconds(0.6f);
    EXPECT_LT(bram.attackInterval, bram.attackInterval.Base()) << "the drum stands";
    RunSeconds(2);
    EXPECT_EQ(goblin.target.Get(), &bram);
}

TEST_F(HeroSkillsInBattle, SkillsStayReadyIfTheEnemyLeavesTheMapTooSoon) {
    for (const auto& [id, skill] : {std::pair(HeroType::Wren, 3), {HeroType::Ottoline, 1}, {HeroType::Celandine, 3}}) {
        const Vec2 place{0, 5 * float(id)};
        BaseEnemy& goblin = SpawnGoblin(place - Vec2{1.8f, 0});
        const BaseHeroSkillModule& skills = SpawnHero(int(id), place).skillModule;
        for (int i = 0; i < 600 && skills.isSkillFinished; ++i) RunSeconds(1 / 60.0f);
        ASSERT_FALSE(skills.isSkillFinished) << int(id);
        goblin.ReturnToPool();
        RunSeconds(1);
        EXPECT_TRUE(skills.GetSkill(skill)->isReady) << int(id);
    }
}

// Only its effect uses up an automatic skill: an order may cut off the clip before.
TEST(HeroSkills, OrdersWasteNoAutomaticSkill) {
    constexpr float kFrame = 1 / 60.0f;
    constexpr std::pair<HeroType, int> kSkills[] = {
        {HeroType::Bram, 3},     {HeroType::Wren, 3},      {HeroType::Percy, 1},     {HeroType::Percy, 3},
        {HeroType::Mortimer, 2}, {HeroType::Ottoline, 1},  {HeroType::Humphrey, 1},  {HeroType::Rory, 1},
        {HeroType::Nimbus, 3},   {HeroType::Celandine, 1}, {HeroType::Celandine, 3}, {HeroType::Sable, 1},
        {HeroType::Garrick, 1},  {HeroType::Garrick, 2},   {HeroType::Garrick, 3},   {HeroType::Tavish, 3}};
    for (const auto& [id, index] : kSkills) {
        for (const bool casts : {false, true}) {
            SCOPED_TRACE(std::to_string(int(id)) + (casts ? " casts instead of skill " : " leaves during skill ") +
                         std::to_string(index));
            TestBattlefield field(GameMode::HERO_TRIAL);
            BaseHero& hero = field.SpawnHero(int(id));
            BaseHeroSkill& skill = *hero.skillModule.GetSkill(index);
            if (auto* spear = dynamic_cast<TavishSkillData3*>(skill.skillData.get())) {
                spear->baseChance = spear->chancePerRangeStep = 0;
                hero.target = &field.SpawnGoblin({-0.7f, 0}, 1);
                skill.PlaySkill();  // fells the goblin, so another spear follows
                field.RunSeconds(1);
            }
            const bool isShot = id == HeroType::Wren || id == HeroType::Ottoline;
            BaseEnemy& goblin = field.SpawnGoblin({isShot ? -1.8f : -0.7f, 0});
            BaseHero& patient = field.SpawnHero(int(HeroType::Isolde), {0.6f, 0});
            patient.canFight = false;
            for (int i = 0; i < 60 * 60 && !skill.CanPlay(); ++i) {  // until the hero has earned the skill
                patient.SetHealth(1);
                field.DealDamage(hero, 0.01f, AttackType::MELEE, &goblin);
                std::vector<WolfcubHero*> cubs;  // Garrick avenges one, or fells an enemy himself
                if (index == 1) hero.onKill.Raise({});
                else field.program.world.Root().GetAll(cubs);
                for (WolfcubHero* cub : cubs)
                    if (!cub->isDead) field.DealDamage(*cub, 1e9f);
                field.RunSeconds(kFrame);
            }
            ASSERT_TRUE(skill.CanPlay());
            const auto runWithoutAttacks = [&](float seconds) {  // of either side: they might earn the skill again
                for (float left = seconds; left > 0; left -= kFrame)
                    hero.DelayAttack(), goblin.DelayAttack(), field.RunSeconds(kFrame);
            };
            skill.PlaySkill();
            runWithoutAttacks(0.2f);
            if (casts) hero.OrderSkill(hero.Position());
            else hero.OrderMove(hero.Position() + Vec3{0.1f, 0, 0});
            if (id == HeroType::Mortimer && !casts && hero.myAnim->IsTag("skill"))
                continue;  // he finishes his spell first
            runWithoutAttacks(1);
            for (int i = 0; i < 60 * 7 && !(hero.target && skill.CanPlay()); ++i) runWithoutAttacks(kFrame);
            EXPECT_TRUE(skill.CanPlay());
            skill.PlaySkill();
            runWithoutAttacks(1);
            EXPECT_FALSE(skill.CanPlay());
        }
    }
}

// Celandine also heals while she rests.
TEST_F(HeroSkillsInBattle, HeroesFinishASkillBeforeTheyGoForAnArcher) {
    BaseHero& celandine = SpawnHero(9);
    SpawnHero(0, {0.6f, 0}).canFight = false;
    RunSeconds(6);
    ASSERT_EQ(celandine.myState, HeroState::RALLY);
    celandine.SetHealth(10);
    for (int i = 0; i < 300 && !celandine.myAnim->IsPlaying("skill1"); ++i) RunSeconds(1 / 60.0f);
    BaseEnemy& archer = SpawnGoblin({-4, 0});
    DealDamage(celandine, 1, AttackType::RANGED, &archer);
    RunSeconds(1);
    EXPECT_GT(celandine.health, 10);
    RunSeconds(1);
    DealDamage(celandine, 1, AttackType::RANGED, &archer);
    EXPECT_EQ(celandine.myState, HeroState::MOVE);
}

TEST_F(HeroSkillsInBattle, CastsContinueAfterAFreeze) {
    BaseHero& celandine = SpawnHero(9);
    SpawnHero(0, {0.6f, 0}).canAttack = false;
    SpawnGoblin({-0.8f, 0});
    RunSeconds(0.5f);
    celandine.SetHealth(celandine.maxHealth / 10);
    for (int i = 0; i < 300 && !celandine.myAnim->IsPlaying("skill1"); ++i) RunSeconds(1 / 60.0f);
    ASSERT_TRUE(celandine.myAnim->IsPlaying("skill1"));
    Afflict::Freeze(celandine, 4);
    RunSeconds(6);
    EXPECT_GT(celandine.health, celandine.maxHealth / 5);
}

TEST_F(HeroSkillsInBattle, NimbusRainsEightTimes) {
    BaseHero& nimbus = SpawnHero(8);
    BaseEnemy& goblin = SpawnGoblin({-2.2f, 0});
    nimbus.canFight = false;
    RunSeconds(0.1f);
    nimbus.OrderSkill({-2.2f, 0, 0});
    int strikes = 0;
    for (float health = goblin.health, left = 240; left > 0; --left) {
        RunSeconds(1 / 60.0f);
        if (std::exchange(health, goblin.health) > goblin.health) ++strikes;
    }
    EXPECT_EQ(strikes, 8);
}

TEST_F(HeroSkillsInBattle, NimbusMakesRainEvenIfHeEscapesDeathMeanwhile) {
    BaseHero& nimbus = SpawnHero(8);
    const BaseEnemy& goblin = SpawnGoblin({-3, 0});
    nimbus.canFight = false;
    RunSeconds(0.1f);
    nimbus.OrderSkill({-3, 0, 0});
    RunSeconds(0.3f);
    DealDamage(nimbus, 1e6f);
    ASSERT_FALSE(nimbus.isDead);
    RunSeconds(2);
    EXPECT_LT(goblin.health, goblin.maxHealth);
}

TEST_F(HeroSkillsInBattle, CastsTakeEffectEvenIfTheHeroIsSentAway) {
    BaseHero& percy = SpawnHero(3);
    RunSeconds(0.1f);
    percy.OrderSkill({-1, 0, 0});
    RunSeconds(0.2f);
    percy.OrderMove({2, 0, 0});
    EXPECT_EQ(percy.myState, HeroState::MOVE);
    RunSeconds(0.5f);
    EXPECT_TRUE(HeroSpawner::FindActiveHero(Percy::kMirrorImageId));
}

TEST_F(HeroSkillsInBattle, StunnedHeroesCarryOutTheLastOrder) {
    BaseHero& wren = SpawnHero(2);
    RunSeconds(0.1f);
    Afflict::Stun(wren, 1);
    wren.OrderMove({3, 0, 0});
    wren.OrderSkill({-1, 0, 0});
    RunSeconds(2);
    EXPECT_EQ(wren.myState, HeroState::SKILL);
    RunSeconds(10);
    EXPECT_EQ(wren.myState, HeroState::RALLY) << "no pending order is left, and the hero rests";
}

TEST_F(HeroSkillsInBattle, OrdersSurviveASecondStun) {
    BaseHero& wren = SpawnHero(2);
    RunSeconds(0.1f);
    for (const bool casts : {true, false}) {
        Afflict::Stun(wren, 1);
        if (casts) wren.OrderSkill({-1, 0, 0});
        else wren.OrderMove({3, 0, 0});
        Afflict::Stun(wren, 2);
        RunSeconds(1.5f);
        EXPECT_FALSE(wren.myAnim->IsTag("skill"));
        RunSeconds(1);
        EXPECT_EQ(wren.myState, casts ? HeroState::SKILL : HeroState::MOVE);
        RunSeconds(8);
    }
}

TEST_F(HeroSkillsInBattle, OrdersDuringAStunSurviveAnEscapeFromDeath) {
    BaseHero& nimbus = SpawnHero(8);
    RunSeconds(0.1f);
    Afflict::Stun(nimbus, 1);
    nimbus.OrderMove({3, 0, 0});
    DealDamage(nimbus, 1e6f);
    ASSERT_FALSE(nimbus.isDead);
    RunSeconds(8);
    EXPECT_NEAR(nimbus.Position().x, 3, 0.1);
}

TEST_F(HeroSkillsInBattle, EscapingDeathEndsTheSkeletonCurse) {
    BaseHero& nimbus = SpawnHero(8);
    RunSeconds(0.1f);
    BaseEnemy& queen = SpawnGoblin({2, 0}, 1e6f, 0, EnemyId::QUEEN_WILLOWMERE);
    queen.FindSkill(0)->PlaySkill();
    RunSeconds(1.6f);
    spawner.ReturnEnemy(queen);
    ASSERT_FALSE(nimbus.skillModule.canCast);
    DealDamage(nimbus, 1e6f);
    ASSERT_FALSE(nimbus.isDead);
    nimbus.OrderMove({3, 0, 0});
    RunSeconds(8);
    EXPECT_NEAR(nimbus.Position().x, 3, 0.1);
    EXPECT_TRUE(nimbus.skillModule.canCast);
}

// Some texts count the special attack itself ("one attack in 6"), others only the attacks before it ("after 6 hits").
TEST_F(HeroSkillsInBattle, SpecialAttacksComeAsOftenAsTheirTextsSay) {
    struct AttackCounter : Engine::Tracked {
        int count = 0;
        void Count() { ++count; }
    };
    for (const auto& [id, index, countsItself] : {std::tuple(3, 3, 1), {10, 1, 1}, {6, 1, 0}}) {
        SCOPED_TRACE(id);
        BaseHero& hero = SpawnHero(id, {float(id), 0});
        SpawnGoblin({float(id) - 0.6f, 0}, 1e9f);
        AttackCounter counter;
        hero.onHeroBeginAttack.Add<&AttackCounter::Count>(&counter);
        const std::string clip = "skill" + std::to_string(index);
        const auto waitFor = [&](bool isGreat) {
            for (int i = 0; i < 1200 && (hero.myAnim->CurrentClip() == clip) != isGreat; ++i) RunSeconds(1 / 60.0f);
        };
        waitFor(true);
        counter.count = 0;
        waitFor(false);
        waitFor(true);
        const BaseHeroSkill& skill = *hero.skillModule.GetSkill(index);
        EXPECT_EQ(counter.count + countsItself, std::stoi(skill.skillData->GetDetails(0, skill.level + 1)));
    }
}

TEST_F(HeroSkillsInBattle, WrensFrostStunsEnemiesThatEnterIt) {
    BaseHero& wren = SpawnHero(2);
    BaseEnemy& late = SpawnGoblin({-5, 0});
    RunSeconds(0.1f);
    wren.OrderSkill({-2, 0, 0});
    RunSeconds(2.5f);
    EXPECT_FALSE(late.IsStunned());
    late.GetNode().SetPosition({-2, 0, 0});
    RunSeconds(0.2f);
    EXPECT_TRUE(late.IsStunned()) << "the frost lasts for some seconds";
    late.GetNode().SetPosition({-5, 0, 0});
    RunSeconds(4);
    late.GetNode().SetPosition({-2, 0, 0});
    RunSeconds(0.2f);
    EXPECT_FALSE(late.IsStunned()) << "the frost is over";
}

TEST_F(HeroSkillsInBattle, MortimersBellDealsTheStatedDamage) {
    BaseHero& mortimer = SpawnHero(4);
    BaseEnemy& goblin = SpawnGoblin({-0.8f, 0});
    mortimer.canFight = false;
    RunSeconds(0.1f);
    mortimer.OrderSkill({0, 0, 0});
    RunSeconds(8);
    const BaseHeroSkill& bell = *mortimer.skillModule.PlayerSkill();
    EXPECT_EQ(std::lround(goblin.maxHealth - goblin.health), std::stol(bell.skillData->GetDetails(1, bell.level + 1)));
}

TEST_F(HeroSkillsInBattle, MortimersVictimsFightForHim) {
    BaseHero& mortimer = SpawnHero(4);
    RunSeconds(0.1f);
    int raisedCount = 0;
    for (int i = 0; i < 60 && !raisedCount; ++i) {
        BaseEnemy& one = SpawnGoblin({-0.5f, 0}, 10);
        MeleeHit(one, mortimer, 100);
        RunSeconds(0.1f);
        std::vector<Soldier*> found;
        mortimer.GetNode().Parent()->GetAll(found);
        raisedCount =
            int(std::count_if(found.begin(), found.end(), [](Soldier* soldier) { return soldier->IsActive(); }));
    }
    EXPECT_EQ(raisedCount, 1);
    EXPECT_GT(mortimer.minDamage, mortimer.minDamage.Base()) << "each kill raises Mortimer's damage";
    std::vector<Soldier*> found;
    mortimer.GetNode().Parent()->GetAll(found);
    found.at(0)->SetImmortalFor(60);
    const BaseHeroSkill& bond = *mortimer.skillModule.GetSkill(1);
    RunSeconds(std::stof(bond.skillData->GetDetails(3, bond.level + 1)) + 1);
    EXPECT_TRUE(found[0]->isDead) << "immortality does not prolong a summoned soldier's time";
    DealDamage(mortimer, 1e9f);
    EXPECT_FLOAT_EQ(mortimer.minDamage, mortimer.minDamage.Base()) << "the bonus ends with Mortimer's death";
}

TEST_F(HeroSkillsInBattle, MortimerRaisesNewVictimsAfterTheFirstHaveGone) {
    BaseHero& mortimer = SpawnHero(4);
    RunSeconds(0.1f);
    const auto raise = [&](float seconds) {
        std::vector<Soldier*> found;
        for (float time = 0; time < seconds; time += 0.2f) {
            BaseEnemy& one = SpawnGoblin({-0.5f, 0}, 10);
            one.NotifySpawned();  // the pooled enemy may have died before
            MeleeHit(one, mortimer, 100);
            RunSeconds(0.2f);
        }
        mortimer.GetNode().Parent()->GetAll(found);
        return std::ranges::count_if(found, [](const Soldier* soldier) { return soldier->IsActive(); });
    };
    const auto most = raise(8);
    EXPECT_GT(most, 1);
    RunSeconds(60);
    EXPECT_EQ(raise(8), most);
}

TEST_F(HeroSkillsInBattle, NimbusSurvivesDeathOncePerCooldown) {
    BaseHero& nimbus = SpawnHero(8);
    RunSeconds(0.1f);
    const float damage = nimbus.maxRangedDamage;
    DealDamage(nimbus, 1e9f);
    EXPECT_FALSE(nimbus.isDead);
    EXPECT_GT(nimbus.maxRangedDamage, damage);
    RunSeconds(0.5f);
    DealDamage(nimbus, 1e9f);
    EXPECT_FALSE(nimbus.isDead) << "Nimbus is immortal while Silver Lining lasts";
    for (int i = 0; i < 600 && nimbus.maxRangedDamage > damage; ++i) RunSeconds(1 / 60.0f);
    EXPECT_FALSE(nimbus.HasEffect(EffectId::IMMUNE_EFFECT)) << "the immunity ends with Silver Lining";
    RunSeconds(3);
    EXPECT_FLOAT_EQ(nimbus.maxRangedDamage, damage);
    DealDamage(nimbus, 1e9f);
    EXPECT_TRUE(nimbus.isDead);
}

TEST_F(HeroSkillsInBattle, CelandineRevivesHeroesAndProtectsThem) {
    Battle::Current().setup.heroes = {9, 0};
    BaseHero &celandine = SpawnHero(9), &bram = SpawnHero(0, {1, 0});
    RunSeconds(0.1f);
    DealDamage(bram, 1e9f);
    celandine.OrderSkill({1, 0, 0});
    RunSeconds(0.8f);
    ASSERT_FALSE(bram.isDead);
    RunSeconds(0.1f);
    DealDamage(bram, 1e9f);
    EXPECT_FALSE(bram.isDead);
    RunSeconds(10);
    bram.health = bram.maxHealth / 4;
    RunSeconds(2);
    EXPECT_GT(bram.health, bram.maxHealth / 4 + 20) << "Celandine heals by herself";
}

TEST_F(HeroSkillsInBattle, BramStaysWhereHeLands) {
    BaseHero& bram = SpawnHero(0);
    RunSeconds(0.1f);
    const Vec3 place{bram.skillModule.PlayerSkill()->range - 0.1f, 0, 0};
    bram.OrderSkill(place);
    RunSeconds(0.2f);
    Afflict::Stun(bram, 1);
    EXPECT_FALSE(bram.IsStunned()) << "a leap cannot be interrupted";
    RunSeconds(0.8f);
    ASSERT_EQ(bram.Position(), place);
    RunSeconds(5);
    EXPECT_EQ(bram.Position(), place);
}

TEST_F(HeroSkillsInBattle, SableTakesLessDamageInHerShadowForm) {
    auto& sable = SpawnHero<Sable>(10);
    RunSeconds(0.1f);
    sable.OrderSkill({0, 0, 0});
    RunSeconds(0.8f);
    EXPECT_TRUE(sable.IsShadow());
    const float before = sable.health;
    DealDamage(sable, 100);
    EXPECT_GT(sable.health, before - 90);
    RunSeconds(15);
    EXPECT_FALSE(sable.IsShadow());
}

// A long fight leaves Garrick no pause to call them.
TEST_F(HeroSkillsInBattle, WolfCubsComeDuringAFight) {
    SpawnHero(11);
    SpawnGoblin({-0.6f, 0}, 1e9f);
    RunSeconds(20);
    std::vector<WolfcubHero*> cubs;
    World::Get().Root().GetAll(cubs);
    EXPECT_EQ(cubs.size(), 2u);
}

TEST_F(HeroSkillsInBattle, GarrickChangesFormAndHisCubsFollowHim) {
    auto& garrick = SpawnHero<Garrick>(11);
    WolfcubHero* cub = nullptr;
    for (int i = 0; i < 20 && !cub; ++i) {
        RunSeconds(0.1f);
        cub = garrick.GetNode().Parent()->GetInChildren<WolfcubHero>();
    }
    ASSERT_TRUE(cub);
    EXPECT_NE(cub->GetNode().Layer(), LayerConstants::ALLY) << "a cub that has just appeared cannot fight yet";
    garrick.OrderMove({3, 0, 0});
    RunSeconds(6);
    EXPECT_EQ(cub->GetNode().Layer(), LayerConstants::ALLY);
    EXPECT_LT(Vec2(cub->Position() - garrick.Position()).Length(), 1.2f);

    const float damage = garrick.maxDamage;
    garrick.OrderSkill({0, 0, 0});
    RunSeconds(0.3f);
    const float health = garrick.health;
    DealDamage(garrick, 1e9f);
    EXPECT_EQ(garrick.health, health) << "Garrick takes no damage while he transforms";
    RunSeconds(1.2f);
    EXPECT_TRUE(garrick.IsWolf());
    EXPECT_GT(garrick.maxDamage, damage);
    garrick.OrderSkill({0, 0, 0});
    RunSeconds(1.5f);
    EXPECT_FALSE(garrick.IsWolf());
    EXPECT_NEAR(garrick.maxDamage, damage, 0.01f);
}

TEST_F(HeroSkillsInBattle, TheWolfRisesBeforeHeRunsToHisEnemy) {
    auto& garrick = SpawnHero<Garrick>(11);
    const BaseEnemy& goblin = SpawnGoblin({-1.9f, 0});
    RunSeconds(3);
    ASSERT_LT(goblin.health, goblin.maxHealth);
    garrick.OrderSkill({});
    for (int i = 0; i < 120 && !garrick.myAnim->IsPlaying("born"); ++i) RunSeconds(1 / 60.0f);
    ASSERT_TRUE(garrick.myAnim->IsPlaying("born"));
    const Vec3 place = garrick.Position();
    while (garrick.myAnim->IsPlaying("born")) {
        EXPECT_EQ(garrick.Position(), place);
        RunSeconds(1 / 60.0f);
    }
    EXPECT_EQ(garrick.myAnim->CurrentClip(), "run");
    RunSeconds(1);
    EXPECT_LT(Vec2(garrick.Position() - goblin.Position()).Length(), 1);
}

TEST_F(HeroSkillsInBattle, GarrickIsVulnerableAgainIfHisRageEndsDuringAChange) {
    auto& garrick = SpawnHero<Garrick>(11);
    garrick.OrderSkill({0, 0, 0});
    while (!garrick.IsWolf()) RunSeconds(0.05f);
    RunSeconds(dynamic_cast<GarrickSkillData0&>(*garrick.skillModule.PlayerSkill()->skillData).effectTime - 0.1f);
    garrick.OrderSkill({0, 0, 0});
    RunSeconds(1.5f);
    EXPECT_FALSE(garrick.IsWolf());
    DealDamage(garrick, 1e9f);
    EXPECT_TRUE(garrick.isDead);
}

TEST_F(HeroSkillsInBattle, DrumsTolerateADestroyedHero) {
    BaseHero &bram = SpawnHero(0), &guest = SpawnHero(2, {0.5f, 0});
    const float interval = guest.attackInterval;
    bram.skillModule.AllSkills()[3]->PlaySkill();
    for (int i = 0; i < 30 && guest.attackInterval >= interval; ++i) RunSeconds(0.1f);
    ASSERT_LT(guest.attackInterval, interval);
    guest.GetNode().Destroy();
    RunSeconds(0.1f);
}

TEST_F(HeroSkillsInBattle, OttolinesAndSablesMarksCoexist) {
    BaseHero &sable = SpawnHero(10), &ottoline = SpawnHero(5, {5, 0});
    BaseEnemy& goblin = SpawnGoblin({-0.7f, 0});
    sable.skillModule.GetSkill(1)->PlaySkill();
    RunSeconds(1);
    ASSERT_TRUE(goblin.HasEffect(EffectId::SABLE_SKILL_MARK));
    DealDamage(goblin, 1, AttackType::AOE, &ottoline);
    EXPECT_TRUE(goblin.HasEffect(EffectId::OTTOLINE_FOOTNOTES));
    EXPECT_TRUE(goblin.HasEffect(EffectId::SABLE_SKILL_MARK));
}

TEST_F(HeroSkillsInBattle, TavishRagesAtFullStacks) {
    auto& tavish = SpawnHero<Tavish>(12);
    SpawnGoblin({-0.7f, 0}, 1e7f);
    const float interval = tavish.attackInterval;
    RunSeconds(3);
    EXPECT_LT(tavish.attackInterval, interval) << "each attack makes Tavish faster";
    for (int i = 0; i < 60 && !tavish.isEnraged; ++i) RunSeconds(0.5f);
    EXPECT_TRUE(tavish.isEnraged);
    DealDamage(tavish, 1e9f);
    EXPECT_FALSE(tavish.isEnraged);
}

// Tavish never throws the spear at the enemy that he fights in melee.
TEST_F(HeroSkillsInBattle, TavishThrowsHisSpearAtAnotherAttacker) {
    BaseHero& tavish = SpawnHero(12);
    SpawnGoblin({-0.7f, 0});
    BaseEnemy& other = SpawnGoblin({-1.6f, 0.2f});
    for (int i = 0; i < 300 && !(tavish.isInPosition && tavish.skillModule.isSkillFinished); ++i) RunSeconds(1 / 60.0f);
    ASSERT_NE(tavish.target.Get(), &other);
    ASSERT_EQ(other.health, other.maxHealth);
    other.target = &tavish;
    tavish.canAttack = false;
    tavish.lifeSteal.Add(this, 0.5f);
    tavish.health = 1;
    tavish.skillModule.GetSkill(3)->PlaySkill();
    RunSeconds(1);
    EXPECT_LT(other.health, other.maxHealth);
    EXPECT_GT(tavish.health, tavish.maxHealth / 10) << "the spear steals life";
}

TEST_F(HeroSkillsInBattle, TavishsRevengeForAlliesHealsHim) {
    BaseHero &tavish = SpawnHero(12), &ally = SpawnHero(0, {5, 0});
    Battle::Current().setup.heroes = {12, 0};
    BaseEnemy& enemy = SpawnGoblin({9, 0});
    tavish.critChance = 0;
    tavish.lifeSteal.Add(this, 0.5f);
    tavish.health = 1;
    const struct Hit hit { 1, DamageType::PHYSICS, AttackType::MELEE, &tavish, &enemy };
    tavish.onAttack.Raise(hit);
    EXPECT_EQ(enemy.health, enemy.maxHealth - 1);
    DealDamage(ally, 1e9f);
    RunSeconds(1);
    const float before = tavish.health;
    tavish.onAttack.Raise(hit);
    EXPECT_LT(enemy.health, enemy.maxHealth - 2);
    EXPECT_GT(tavish.health, before + 1);
}

TEST_F(HeroSkillsInBattle, DragoonsNearTavishAreNeverStunnedAndTheirSoulsStayLonger) {
    SpawnHero(12);
    BaseUnit& dragoon = *SoldierSpawner::GetSoldier(SoldierId::DRAGOON);
    dragoon.GetNode().SetPosition({0.5f, 0, 0});
    dragoon.GetNode().SetActive(true);
    RunSeconds(0.6f);
    for (int i = 0; i < 20; ++i) {
        RunSeconds(0.11f);
        Afflict::Stun(dragoon, 1);
        EXPECT_FALSE(dragoon.IsStunned());
        EXPECT_TRUE(dragoon.HasEffect<ExtendLifeTimeEffect>());
    }
}

TEST_F(HeroSkillsInBattle, TavishsSoulsHaveTheUpgradesOfTheBarracksIfThePlayerOwnsDragoons) {
    Profile<Progress>().towerUpgrades[size_t(UpgradeType::Barrack)].level = Upgrade::MAX_LEVEL;
    BaseHero& tavish = SpawnHero(12);
    SpawnGoblin({-0.7f, 0});
    RunSeconds(0.1f);
    const auto summonedHealth = [&] {
        tavish.skillModule.GetSkill(1)->PlaySkill();
        std::vector<DragoonSoul*> souls;
        program.world.Root().GetAll(souls);
        float strongest = 0;
        for (const DragoonSoul* soul : souls) strongest = std::max(strongest, soul->maxHealth);
        return strongest;
    };
    const float before = summonedHealth();
    EXPECT_GT(before, 0);
    Profile<PurpleTowers>().Add(TowerType::Barrack);
    EXPECT_GT(summonedHealth(), before);
}

TEST_F(HeroSkillsInBattle, TavishsSoulsTakeTheHitsOfHisOpponent) {
    BaseHero& tavish = SpawnHero(12);
    const BaseEnemy& goblin = SpawnGoblin({-0.9f, 0}, 1e6f, 20);
    RunSeconds(3);
    ASSERT_EQ(goblin.target, &tavish);
    tavish.skillModule.GetSkill(1)->PlaySkill();
    RunSeconds(1);
    const float health = tavish.health;
    RunSeconds(4);
    EXPECT_GE(tavish.health, health);
    RunSeconds(8);
    EXPECT_EQ(goblin.target, &tavish) << "he blocks the goblin again when the souls are gone";
}

TEST_F(HeroSkillsInBattle, SablesShadowsHitEvenAfterHerDeath) {
    BaseHero& sable = SpawnHero(10);
    const BaseEnemy& goblin = SpawnGoblin({-2, 0});
    sable.canAttack = false;
    RunSeconds(0.1f);
    sable.OrderSkill({0, 0, 0});
    RunSeconds(0.2f);
    DealDamage(sable, 1e9f);
    ASSERT_TRUE(sable.isDead);
    RunSeconds(1);
    EXPECT_LT(goblin.health, goblin.maxHealth);
}

TEST_F(HeroSkillsInBattle, RoryStaysPoweredUpUntilHeHasArrived) {
    auto& rory = SpawnHero<Rory>(7);
    rory.skillModule.GetSkill(3)->PlaySkill();
    const float time = dynamic_cast<RorySkillData3&>(*rory.skillModule.GetSkill(3)->skillData).duration;
    RunSeconds(time - 0.5f);
    rory.OrderMove({3, 0, 0});
    RunSeconds(1);
    ASSERT_EQ(rory.myState, HeroState::MOVE);
    EXPECT_TRUE(rory.isPoweredUp);
    RunSeconds(9);
    EXPECT_FALSE(rory.isPoweredUp);
}

TEST_F(HeroSkillsInBattle, GaugesAreHiddenWhenTheHeroDies) {
    for (const HeroType type : {HeroType::Rory, HeroType::Tavish}) {
        BaseHero& hero = SpawnHero(int(type));
        const StackBar& gauge = *hero.GetNode().GetInChildren<StackBar>();
        EXPECT_TRUE(gauge.IsActive());
        DealDamage(hero, 1e9f);
        EXPECT_FALSE(gauge.IsActive());
    }
}

TEST_F(HeroSkillsInBattle, GarricksRevengeHitsEnemiesThatEnterItsArea) {
    BaseHero& garrick = SpawnHero(11);
    BaseEnemy& late = SpawnGoblin({-5, 0});
    garrick.canAttack = false;
    RunSeconds(0.1f);
    garrick.skillModule.GetSkill(3)->PlaySkill();
    RunSeconds(0.7f);
    late.GetNode().SetPosition({-0.6f, 0, 0});
    RunSeconds(0.2f);
    EXPECT_LT(late.health, late.maxHealth);
    EXPECT_TRUE(late.IsStunned());
}
