// A unit that revives or comes out of a pool must be as good as new, whatever state it was in before.
#include "base/layer_constants.h"
#include "base/types/hero_type.h"
#include "battle/bosses/cursed_skeleton.h"
#include "battle/enemies/base_enemy_skill.h"
#include "battle/heroes/percy.h"
#include "battle/statuses/afflict.h"
#include "battle/tower_slot.h"
#include "battle/towers/barrack_tower.h"
#include "battle/towers/soldiers/soldier.h"
#include "battle/towers/tower_spawner.h"
#include "battle/units/health_bar_module.h"
#include "design/skills/humphrey_skills.h"
#include "ids/enemy_id.h"
#include "test_battlefield.h"

namespace {

struct ReusedUnits : testing::Test, TestBattlefield {
    ReusedUnits() : TestBattlefield(GameMode::HERO_TRIAL) {}
    static void KillUnit(BaseUnit& unit) {
        unit.ReceiveAttack({BaseUnit::kKnockOutDamage, DamageType::KO, AttackType::DAMAGE_OVER_TIME});
    }
    void CurseNearbyUnits(Vec2 place) {  // turns them into skeletons for some seconds
        BaseEnemy& queen = SpawnGoblin(place, 1e6f, 0, EnemyId::QUEEN_WILLOWMERE);
        queen.FindSkill(0)->PlaySkill();
        RunSeconds(1.6f);
        KillUnit(queen);
    }
    BarrackTower& BuildBarracks() {
        auto& slot = Node::Make("slot").Add<TowerSlot>();
        slot.defaultRallyPoint = {2, 0};
        slot.myTower = TowerSpawner::GetTower(1, 0, 0);
        slot.myTower->InitTower(&slot);
        return *slot.myTower->As<BarrackTower>();
    }
};

// Celandine revives heroes at once. They may cast again before the interrupted cast would have ended.
TEST_F(ReusedUnits, HeroesKilledDuringACastAreVulnerableAfterReviving) {
    for (const HeroType type :
         {HeroType::Bram, HeroType::Mortimer, HeroType::Nimbus, HeroType::Tavish, HeroType::Isolde}) {
        BaseHero& hero = SpawnHero(int(type));
        RunSeconds(0.1f);
        for (int life = 0; life < 2; ++life) {
            hero.OrderSkill(hero.Position() + Vec3{-1, 0, 0});
            RunSeconds(0.3f);
            KillUnit(hero);
            if (hero.isDead) hero.Revive();
        }
        RunSeconds(4);
        EXPECT_TRUE(hero.movementModule->acceptsOrders) << int(type);
        Afflict::Slow(hero, 50, 1);
        EXPECT_FALSE(hero.myEffects.empty()) << int(type);
        HeroSpawner::ReturnHero(&hero);
    }
}

TEST_F(ReusedUnits, SoldiersSoldUnderACurseCanFightInTheirNextLife) {
    BarrackTower& first = BuildBarracks();
    RunSeconds(4);
    CurseNearbyUnits({4, 0});
    ASSERT_FALSE(first.troops[0]->canAttack);
    first.OnSell();
    RunSeconds(1);
    const BarrackTower& next = BuildBarracks();
    RunSeconds(4);
    const BaseEnemy& goblin = SpawnGoblin({2.6f, 0});
    RunSeconds(4);
    EXPECT_LT(goblin.health, goblin.maxHealth);
    DealDamage(*next.troops[0], 1);
    EXPECT_TRUE(next.troops[0]->healthBarModule->GetNode().IsActive());
}

TEST_F(ReusedUnits, OnlyPercyHimselfHasHisAuraAfterACurse) {
    Percy& percy = SpawnHero<Percy>(int(HeroType::Percy));
    const Percy& image = *percy.SummonMirrorImage({1, 0, 0}, 1, 100, 5);
    RunSeconds(0.1f);
    CurseNearbyUnits({2, 0});
    ASSERT_FALSE(image.canFight);
    EXPECT_TRUE(percy.aura->IsActive());
    RunSeconds(20);
    ASSERT_TRUE(image.canFight);
    EXPECT_FALSE(image.aura->IsActive());
    EXPECT_TRUE(percy.aura->IsActive());
}

TEST_F(ReusedUnits, EnemiesDoNotWaitForAStunnedSoldier) {
    const BarrackTower& barracks = BuildBarracks();
    RunSeconds(4);
    BaseEnemy& goblin = SpawnGoblin({2.9f, 0});
    for (int i = 0; i < 60 && !goblin.target; ++i) RunSeconds(1 / 60.0f);
    ASSERT_TRUE(goblin.target);
    for (Soldier* soldier : barracks.troops) Afflict::Stun(*soldier, 3);
    RunSeconds(0.1f);
    EXPECT_FALSE(goblin.target);
    EXPECT_TRUE(goblin.IsMoving());
    RunSeconds(6);
    EXPECT_TRUE(goblin.target) << "the soldiers block it again after the stun";
}

TEST_F(ReusedUnits, HumphreysInstantRevivalAppliesToOneDeath) {
    BaseHero& humphrey = SpawnHero(int(HeroType::Humphrey));
    RunSeconds(0.1f);
    auto& skillData = dynamic_cast<HumphreySkillData3&>(*humphrey.skillModule.GetSkill(3)->skillData);
    skillData.reviveChance = 100;
    KillUnit(humphrey);
    RunSeconds(1);
    humphrey.Revive();  // as Celandine's skill does
    RunSeconds(1);
    skillData.reviveChance = 0;
    KillUnit(humphrey);
    RunSeconds(5);
    EXPECT_TRUE(humphrey.isDead);
    skillData.reviveChance = 100;
    humphrey.Revive();
    KillUnit(humphrey);
    RunSeconds(5);
    EXPECT_FALSE(humphrey.isDead);
}

// The bell interrupts the skill Cold Breath, whose end must not end the bell.
TEST_F(ReusedUnits, MortimersBellIsNotShortenedByTheSkillItInterrupts) {
    struct HitCounter : Engine::Tracked {
        int hits = 0;
        void HandleOnTakeDamage(const ::Hit& hit) {
            hits += hit.attackType == AttackType::DAMAGE_OVER_TIME && hit.damageType == DamageType::PHYSICS;
        }
    } count;
    BaseHero& mortimer = SpawnHero(int(HeroType::Mortimer));
    SpawnGoblin({-0.8f, 0}).onTakeDamage.Add<&HitCounter::HandleOnTakeDamage>(&count);
    RunSeconds(0.1f);
    mortimer.OrderSkill({});
    RunSeconds(10);
    const int uninterrupted = std::exchange(count.hits, 0);
    mortimer.skillModule.GetSkill(2)->PlaySkill();
    RunSeconds(0.1f);
    mortimer.OrderSkill({});
    RunSeconds(10);
    EXPECT_GT(uninterrupted, 0);
    EXPECT_EQ(count.hits, uninterrupted);
}

TEST_F(ReusedUnits, MortimerCanBeSentAwayBeforeHisSecondBell) {
    BaseHero& mortimer = SpawnHero(int(HeroType::Mortimer));
    RunSeconds(0.1f);
    mortimer.OrderSkill({});
    RunSeconds(1.5f);
    mortimer.OrderSkill({});
    RunSeconds(0.3f);
    mortimer.OrderSkill({8, 0});
    RunSeconds(15);
    EXPECT_GT(mortimer.Position().x, 1);
}

// The skill Silver Lining saves Nimbus from death and makes him stronger for some seconds. Whatever interrupts it, it
// must end in time and be ready again later.
TEST_F(ReusedUnits, NimbusIsMortalAgainAfterAnInterruptedSilverLining) {
    BaseHero* nimbus = &SpawnHero(int(HeroType::Nimbus));
    RunSeconds(0.1f);
    const float damage = nimbus->maxRangedDamage;
    const std::pair<const char*, std::function<void()>> interruptions[] = {
        {"a knock-out", [&] { KillUnit(*nimbus); }},
        {"a curse",
         [&] {
             CursedSkeleton* skeleton = CursedSkeleton::Replace(*nimbus);
             RunSeconds(1);
             skeleton->RestoreVictim();
         }},
        {"the end of the battle",
         [&] {
             HeroSpawner::ReturnHero(nimbus);
             nimbus = &SpawnHero(int(HeroType::Nimbus));
             RunSeconds(0.1f);
             EXPECT_FLOAT_EQ(nimbus->maxRangedDamage, damage);
         }},
    };
    for (const auto& [name, takeAway] : interruptions) {
        SCOPED_TRACE(name);
        DealDamage(*nimbus, 1e9f);
        ASSERT_FALSE(nimbus->isDead);
        EXPECT_GT(nimbus->maxRangedDamage, damage);
        takeAway();
        DealDamage(*nimbus, 1e9f);
        EXPECT_FALSE(nimbus->isDead);
        RunSeconds(5);  // longer than Silver Lining lasts at any level
        EXPECT_FLOAT_EQ(nimbus->maxRangedDamage, damage);
        DealDamage(*nimbus, 1e9f);
        ASSERT_TRUE(nimbus->isDead);
        nimbus->Revive();
        RunSeconds(0.1f);
    }
}

// While Mortimer is dead, kills by his poisons and allies do not count.
TEST_F(ReusedUnits, MortimersKillBonusCountsOnlyKillsOfThisLife) {
    BaseHero& mortimer = SpawnHero(int(HeroType::Mortimer));
    RunSeconds(0.1f);
    const auto damageGainOfKill = [&] {
        DealDamage(SpawnGoblin({-5, 0}, 10), 1e6f, AttackType::DAMAGE_OVER_TIME, &mortimer);
        return mortimer.minDamage - mortimer.minDamage.Base();
    };
    const float one = damageGainOfKill();
    EXPECT_GT(one, 0);
    KillUnit(mortimer);
    damageGainOfKill();
    mortimer.Revive();
    EXPECT_FLOAT_EQ(damageGainOfKill(), one);
}

// A hidden soldier walks back to its post, and the skeleton follows once it has risen.
TEST_F(ReusedUnits, CursedSoldiersStandStillWhileTheirSkeletonsRise) {
    BuildBarracks();
    RunSeconds(4);
    const BaseEnemy& goblin = SpawnGoblin({0.7f, 0.2f});
    RunSeconds(2);
    ASSERT_TRUE(goblin.target);
    auto& soldier = *goblin.target->As<Soldier>();
    const Vec3 place = soldier.Position(), post = soldier.soldierRallyModule.post;
    ASSERT_GT((place - post).Length(), 0.2f);
    const CursedSkeleton* skeleton = CursedSkeleton::Replace(soldier);
    while (skeleton->myAnim->IsPlaying("born")) {
        EXPECT_EQ(skeleton->Position(), place);
        RunSeconds(1 / 60.0f);
    }
    RunSeconds(2);
    EXPECT_EQ(skeleton->Position(), post);
}

TEST_F(ReusedUnits, SableStaysHiddenUnderACurse) {
    BaseHero& sable = SpawnHero(int(HeroType::Sable));
    RunSeconds(0.1f);
    sable.HideFor(1);
    CursedSkeleton* skeleton = CursedSkeleton::Replace(sable);
    RunSeconds(2);
    EXPECT_EQ(sable.GetNode().Layer(), LayerConstants::DEFAULT);
    skeleton->RestoreVictim();
    EXPECT_EQ(sable.GetNode().Layer(), LayerConstants::ALLY);
}

}  // namespace
