// Whoever comes back is as good as new, whatever befell him when he went.
#include "base/layer_constants.h"
#include "base/types/hero_type.h"
#include "battle/bosses/cursed_one.h"
#include "battle/enemies/base_enemy_skill.h"
#include "battle/heroes/percy.h"
#include "battle/statuses/afflict.h"
#include "battle/tower_point_controller.h"
#include "battle/towers/barrack_tower.h"
#include "battle/towers/soldiers/soldier.h"
#include "battle/towers/tower_spawner.h"
#include "battle/units/health_bar_module.h"
#include "design/skills/humphrey_skills.h"
#include "hero_fixture.h"
#include "ids/enemy_id.h"

namespace {

struct NextLife : testing::Test, HeroField {
    NextLife() : HeroField(GameMode::HERO_TRIAL) {}
    static void Fell(BaseUnit& unit) {
        unit.EventGetAttacked({BaseUnit::kKnockOut, DamageType::KO, AttackType::DAMAGE_OVER_TIME});
    }
    void CurseAllNear(Vec2 place) {  // for some seconds they are skeletons
        BaseEnemy& queen = Goblin(place, 1e6f, 0, EnemyId::QUEEN_WILLOWMERE);
        queen.GetSkill(0)->PlaySkill();
        Pass(1.6f);
        Fell(queen);
    }
    BarrackTower& Build() {
        auto& slot = Node::Make("slot").Add<TowerPointController>();
        slot.defaultPos = {2, 0};
        slot.myTower = TowerSpawner::GetTower(1, 0, 0);
        slot.myTower->InitTower(&slot);
        return *slot.myTower->As<BarrackTower>();
    }
};

// Whom Celandine brings back at once may cast again before his last cast would
// have been over.
TEST_F(NextLife, WhoFellWhileHeCastCanBeHarmedAfterwards) {
    for (const HeroType type :
         {HeroType::Bram, HeroType::Mortimer, HeroType::Nimbus, HeroType::Tavish, HeroType::Isolde}) {
        BaseHero& hero = Hero(int(type));
        Pass(0.1f);
        for (int life = 0; life < 2; ++life) {
            hero.Skill(hero.Position() + Vec3{-1, 0, 0});
            Pass(0.3f);
            Fell(hero);
            if (hero.isDead) hero.Revive();
        }
        Pass(4);
        EXPECT_TRUE(hero.movementModule->canControl) << int(type);
        Afflict::Slow(hero, 50, 1);
        EXPECT_FALSE(hero.myEffects.empty()) << int(type);
        HeroSpawner::PushHero(&hero);
    }
}

TEST_F(NextLife, SoldiersWhoseBarracksIsSoldUnderACurseCanSeeAgain) {
    BarrackTower& first = Build();
    Pass(4);
    CurseAllNear({4, 0});
    ASSERT_FALSE(first.troops[0]->canAttack);
    first.OnSell();
    Pass(1);
    const BarrackTower& next = Build();
    Pass(4);
    const BaseEnemy& goblin = Goblin({2.6f, 0});
    Pass(4);
    EXPECT_LT(goblin.health, goblin.maxHealth);
    Hit(*next.troops[0], 1);
    EXPECT_TRUE(next.troops[0]->healthBarModule->GetNode().IsActive());
}

TEST_F(NextLife, OnlyWhoeverHadARingHasOneAfterACurse) {
    Percy& percy = Hero<Percy>(int(HeroType::Percy));
    const Percy& image = *percy.CallImage({1, 0, 0}, 1, 100, 5);
    Pass(0.1f);
    CurseAllNear({2, 0});
    ASSERT_FALSE(image.canFight);
    EXPECT_TRUE(percy.aura->IsActive());
    Pass(20);
    ASSERT_TRUE(image.canFight);
    EXPECT_FALSE(image.aura->IsActive());
    EXPECT_TRUE(percy.aura->IsActive());
}

TEST_F(NextLife, NobodyWaitsForASoldierWhoIsStunnedOnHisWay) {
    const BarrackTower& barracks = Build();
    Pass(4);
    BaseEnemy& goblin = Goblin({2.9f, 0});
    for (int i = 0; i < 60 && !goblin.target; ++i) Pass(1 / 60.0f);
    ASSERT_TRUE(goblin.target);
    for (Soldier* soldier : barracks.troops) Afflict::Stun(*soldier, 3);
    Pass(0.1f);
    EXPECT_FALSE(goblin.target);
    EXPECT_TRUE(goblin.IsMove());
    Pass(6);
    EXPECT_TRUE(goblin.target) << "they come back to it";
}

TEST_F(NextLife, HumphreyRisesOnTheSpotOnlyFromTheDeathThatGrantedIt) {
    BaseHero& humphrey = Hero(int(HeroType::Humphrey));
    Pass(0.1f);
    auto& verse = dynamic_cast<HumphreySkillData3&>(*humphrey.skillModule.GetSkill(3)->allLevels);
    verse.ratio = 100;
    Fell(humphrey);
    Pass(1);
    humphrey.Revive();  // by Celandine
    Pass(1);
    verse.ratio = 0;
    Fell(humphrey);
    Pass(5);
    EXPECT_TRUE(humphrey.isDead);
    verse.ratio = 100;
    humphrey.Revive();
    Fell(humphrey);
    Pass(5);
    EXPECT_FALSE(humphrey.isDead);
}

// Cold Breath is over as soon as he tolls: its end was taken for that of the
// bell.
TEST_F(NextLife, MortimersBellRingsAllItsTimeAlsoWhenItInterruptsHim) {
    struct Count : Engine::Tracked {
        int tolls = 0;
        void HandleOnTakeDamage(const ::Hit& hit) {
            tolls += hit.kind == AttackType::DAMAGE_OVER_TIME && hit.type == DamageType::PHYSICS;
        }
    } count;
    BaseHero& mortimer = Hero(int(HeroType::Mortimer));
    Goblin({-0.8f, 0}).onTakeDamage.Add<&Count::HandleOnTakeDamage>(&count);
    Pass(0.1f);
    mortimer.Skill({});
    Pass(10);
    const int alone = std::exchange(count.tolls, 0);
    mortimer.skillModule.GetSkill(2)->PlaySkill();
    Pass(0.1f);
    mortimer.Skill({});
    Pass(10);
    EXPECT_GT(alone, 0);
    EXPECT_EQ(count.tolls, alone);
}

TEST_F(NextLife, MortimerCanBeCalledAwayBeforeHisSecondBellRings) {
    BaseHero& mortimer = Hero(int(HeroType::Mortimer));
    Pass(0.1f);
    mortimer.Skill({});
    Pass(1.5f);
    mortimer.Skill({});
    Pass(0.3f);
    mortimer.Skill({8, 0});
    Pass(15);
    EXPECT_GT(mortimer.Position().x, 1);
}

// Silver Lining holds him up for some seconds. Whatever takes him away meanwhile, it ends in time, and he can escape
// again later.
TEST_F(NextLife, NimbusIsMortalAgainWhoeverTookHimAwayWhileHeEscapedDeath) {
    BaseHero* nimbus = &Hero(int(HeroType::Nimbus));
    Pass(0.1f);
    const float damage = nimbus->maxRangedDamage;
    const std::pair<const char*, std::function<void()>> ways[] = {
        {"a knock-out", [&] { Fell(*nimbus); }},
        {"a curse",
         [&] {
             CursedOne* skeleton = CursedOne::Replace(*nimbus);
             Pass(1);
             skeleton->GiveBack();
         }},
        {"the end of the battle",
         [&] {
             HeroSpawner::PushHero(nimbus);
             nimbus = &Hero(int(HeroType::Nimbus));
             Pass(0.1f);
             EXPECT_FLOAT_EQ(nimbus->maxRangedDamage, damage);
         }},
    };
    for (const auto& [name, takeAway] : ways) {
        SCOPED_TRACE(name);
        Hit(*nimbus, 1e9f);
        ASSERT_FALSE(nimbus->isDead);
        EXPECT_GT(nimbus->maxRangedDamage, damage);
        takeAway();
        Hit(*nimbus, 1e9f);
        EXPECT_FALSE(nimbus->isDead);
        Pass(5);  // longer than it holds at any level
        EXPECT_FLOAT_EQ(nimbus->maxRangedDamage, damage);
        Hit(*nimbus, 1e9f);
        ASSERT_TRUE(nimbus->isDead);
        nimbus->Revive();
        Pass(0.1f);
    }
}

// What kills for him while he lies there is not remembered.
TEST_F(NextLife, MortimerRemembersOnlyWhomHeHasBuriedInThisLife) {
    BaseHero& mortimer = Hero(int(HeroType::Mortimer));
    Pass(0.1f);
    const auto beat = [&] {
        Hit(Goblin({-5, 0}, 10), 1e6f, AttackType::DAMAGE_OVER_TIME, &mortimer);
        return mortimer.minDamage - mortimer.minDamage.Base();
    };
    const float one = beat();
    EXPECT_GT(one, 0);
    Fell(mortimer);
    beat();
    mortimer.Revive();
    EXPECT_FLOAT_EQ(beat(), one);
}

TEST_F(NextLife, WhoHidesWhenTheCurseMeetsHerStaysUnseenUnderIt) {
    BaseHero& sable = Hero(int(HeroType::Sable));
    Pass(0.1f);
    sable.HideFor(1);
    CursedOne* skeleton = CursedOne::Replace(sable);
    Pass(2);
    EXPECT_EQ(sable.GetNode().Layer(), LayerConstants::DEFAULT);
    skeleton->GiveBack();
    EXPECT_EQ(sable.GetNode().Layer(), LayerConstants::ALLY);
}

}  // namespace
