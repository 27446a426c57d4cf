#include "../units/random_hero.h"
#include "base/types/hero_type.h"
#include "battle/enemies/enemy_spawner.h"
#include "battle/ground_position.h"
#include "battle/heroes/cobble.h"
#include "battle/heroes/hero_spawner.h"
#include "battle/heroes/percy.h"
#include "battle/rules/orders.h"
#include "battle/statuses/afflict.h"
#include "battle_sweep.h"
#include "design/upgrades/power_item_data.h"
#include "design/upgrades/upgrade_tables.h"

#include <gtest/gtest.h>

namespace {

// Heroes with random levels, skills, runes and upgrades.
class HeroSweep : public BattleSweep {
public:
    explicit HeroSweep(unsigned seed)
        : BattleSweep(seed, [seed](BattleSetup&) {
              std::mt19937 random(seed);
              RandomiseProgress(random);
          }) {}

    // Up to 0.6 units beside the road.
    Vec3 PickPost(const RoadPlace& road) {
        const float angle = 0.01f * float(Roll(628));
        const Vec3 post = road.Position() + Vec3{std::cos(angle), std::sin(angle)} * (Roll(2) ? 0.6f : 0);
        return IsReachable(post) ? post : road.Position();
    }
    bool IsReachable(const Vec3& place) {
        const Battle& battle = Battle::Current();
        return Map().IsWalkable(place) && std::abs(place.x) < battle.heroLimitX &&
               std::abs(place.y) < battle.heroLimitY;
    }
    BaseHero& SpawnAnyHero(const Vec3& place) {
        int id = PickOne(kHeroes);
        while (HeroSpawner::FindActiveHero(id)) id = PickOne(kHeroes);
        return SpawnHero(id, place);
    }
    // Sir Cobble, as the power item summons him.
    void SpawnCobble(const Vec3& place) {
        auto* cobble = HeroSpawner::GetHero(int(HeroType::Cobble))->As<Cobble>();
        cobble->GetNode().SetActive(true);
        const auto item = Tables::UpgradedPowerItem(PowerType::Cobble, Roll(Upgrade::MAX_LEVEL + 1));
        cobble->Summon(place, std::static_pointer_cast<const CobbleItemData>(item));
    }
    int PickEnemy() { return Roll(33); }  // without the king, who belongs to the last map
    // An enemy that stands still, cannot die and does no harm.
    BaseEnemy& SpawnDummy(const Vec3& place) {
        BaseEnemy& dummy = *EnemySpawner::Instance->GetEnemy(0);
        dummy.GetNode().SetPosition(GroundPosition(place));
        dummy.maxHealth = 1e7f;
        dummy.Init(LaneRef());
        dummy.minDamage = dummy.maxDamage = 0;
        dummy.NotifySpawned();
        return dummy;
    }

    // Lets something happen to the hero, and returns its name.
    std::string Disturb(BaseHero& hero, const RoadPlace& road) {
        const float seconds = 0.3f + 0.1f * float(Roll(15));
        const auto pickNear = [&](float reach) {
            const auto roll = [&] { return 0.01f * float(Roll(200)) - 1; };
            return hero.Position() + Vec3{roll(), roll()} * reach;
        };
        switch (Roll(14)) {
            case 0:
            case 1:
                return Orders::MoveHero(hero, pickNear(4)) == Orders::Result::DONE ? "move" : "no move";
            case 2:
            case 3:
                return CastAt(hero, pickNear(3));
            case 4:
                hero.StartAiming();
                Run(0.1f * float(Roll(15)));
                hero.CancelAiming();
                return "cancelled aim";
            case 5:
                return Afflict::Stun(hero, seconds), "stun";
            case 6:
                return Afflict::Freeze(hero, seconds), "freeze";
            case 7:
                return Afflict::Sleep(hero, seconds), "sleep";
            case 8:
                return hero.CancelSkill(), "cancelled skill";
            case 9:
                if (Roll(2)) return RemoveEnemies(), "enemies vanish";
                for (BaseEnemy* enemy : Living<BaseEnemy>())
                    if (enemy->CanBeTargeted()) KnockOut(*enemy);
                return "enemies die";
            case 10:
                if (Roll(2)) return KnockOut(hero), "death";
                return hero.RemoveDebuffs(), "no debuffs";
            case 11:
                return Curse(hero, seconds), "curse";
            default: {
                BaseEnemy& enemy = SpawnEnemy(PickEnemy(), Beside(road, 0.1f * float(Roll(30)) - 2));
                return enemy.MyName();
            }
        }
    }

    // Between a cast and its effect.
    std::string Interrupt(BaseHero& hero) {
        Run(0.1f * float(Roll(9)));
        const float seconds = 0.3f + 0.1f * float(Roll(15));
        switch (Roll(7)) {
            case 0:
                return Afflict::Stun(hero, seconds), "stun";
            case 1:
                return Afflict::Freeze(hero, seconds), "freeze";
            case 2:
                return Afflict::Sleep(hero, seconds), "sleep";
            case 3:
                return Orders::MoveHero(hero, PickPost(PickRoadPlace())), "move";
            case 4:
                return Orders::CastSkill(hero, hero.Position()), "second skill";
            case 5:
                return hero.ReceiveAttack({1e6f, DamageType::DIRECT, AttackType::MELEE}), "deadly hit";
            default:
                return Curse(hero, seconds), "curse";
        }
    }

private:
    std::string CastAt(BaseHero& hero, const Vec3& aim) {
        if (!Map().CanAimAt(aim)) return "no aim";
        hero.StartAiming();
        Run(0.1f * float(Roll(10)));
        const Orders::Result result = Orders::CastSkill(hero, aim);
        Run(0.1f * float(Roll(20)));
        hero.CancelAiming();  // Ottoline would go on channelling
        return result == Orders::Result::DONE ? "skill" : "no skill";
    }
    static void KnockOut(BaseUnit& unit) {
        unit.ReceiveAttack({BaseUnit::kKnockOutDamage, DamageType::KO, AttackType::AOE});
    }
};

}  // namespace

// Heroes at places along and beside all roads, with enemies of all kinds that come by.
TEST(RandomSweeps, HeroesFightOnAllRoads) {
    RunRandomSeeds(2, [](unsigned seed) {
        HeroSweep sweep(seed);
        sweep.Try(IsLongRun() ? 300 : 30, [&] {
            const BattleSweep::RoadPlace place = sweep.PickRoadPlace();
            for (int heroes = sweep.Roll(3) ? 1 : 2 + sweep.Roll(2); heroes > 0; --heroes)
                sweep.SpawnAnyHero(sweep.PickPost(place));
            if (sweep.Roll(4) == 0) sweep.SpawnCobble(sweep.PickPost(place));
            if (sweep.Roll(4) == 0)  // for mirror images and the wolf
                for (BaseHero* hero : BattleSweep::Living<BaseHero>()) Orders::CastSkill(*hero, hero->Position());
            sweep.Run(sweep.Roll(4) ? 1.2f : 4);
            for (BaseHero* hero : BattleSweep::Living<BaseHero>()) hero->CancelAiming();  // ends Ottoline's channelling
            for (int enemies = sweep.Roll(3) ? 1 : 2 + sweep.Roll(3); enemies > 0; --enemies)
                sweep.SpawnEnemy(sweep.PickEnemy(), sweep.Beside(place, -2.5f - 0.1f * float(sweep.Roll(20))));
            sweep.Run(9);
        });
    });
}

// Several heroes beside each other share an enemy, while one or the other is stunned, sent away or busy with a skill.
TEST(RandomSweeps, HeroesFightTogether) {
    RunRandomSeeds(2, [](unsigned seed) {
        HeroSweep sweep(seed);
        sweep.Try(IsLongRun() ? 200 : 15, [&] {
            const BattleSweep::RoadPlace place = sweep.PickRoadPlace();
            const auto pickPost = [&] {
                const Vec3 post = sweep.PickPost(sweep.Beside(place, 0.1f * float(sweep.Roll(25))));
                return sweep.IsReachable(post) ? post : place.Position();
            };
            const auto sendAway = [&](BaseHero& hero) {
                const Vec3 post = pickPost();
                const bool isNew = Vec2(post - hero.movementModule->rallyPoint).Length() > 0.4f;
                if (isNew) Orders::MoveHero(hero, post);
            };
            std::vector<Ref<BaseHero>> heroes;
            for (int i = 2 + sweep.Roll(2); i > 0; --i) heroes.emplace_back(&sweep.SpawnAnyHero(pickPost()));
            const auto run = [&](float seconds) {
                sweep.Run(seconds);
                for (BaseHero* hero : heroes)
                    if (hero->myState == HeroState::SKILL) hero->CancelAiming();  // Ottoline would go on channelling
            };
            BaseEnemy& enemy = sweep.SpawnEnemy(sweep.PickOne(BattleSweep::kWalkers), sweep.Beside(place, -1));
            enemy.health = enemy.maxHealth = 1e5f;
            for (int i = 0; i < 50 && !enemy.target; ++i) sweep.Run(0.1f);  // then its blocker has not set out yet
            for (int events = 0; events < 10; ++events) {
                BaseHero& hero = *sweep.PickOne(heroes);
                const float seconds = 0.5f + 0.1f * float(sweep.Roll(20));
                switch (sweep.Roll(4)) {
                    case 0:
                        Afflict::Stun(hero, seconds);
                        break;
                    case 1:
                        Orders::CastSkill(hero, sweep.IsReachable(enemy.Position()) ? enemy.Position() : pickPost());
                        break;
                    case 2:
                        sendAway(hero);
                        break;
                    default:  // the blocker leaves, perhaps for a place farther ahead, while the others cannot follow
                        for (BaseHero* one : heroes)
                            if (one == enemy.target) sendAway(*one);
                            else Afflict::Stun(*one, seconds);
                }
                run(0.1f * float(1 + sweep.Roll(20)));
            }
            for (int i = 0; i < 8; ++i) run(0.5f);
        });
    });
}

// Random orders and accidents, one after the other. Then an enemy stands in reach, and the laws say whether the hero
// fights it.
TEST(RandomSweeps, HeroesFightAfterAnything) {
    RunRandomSeeds(2, [](unsigned seed) {
        HeroSweep sweep(seed);
        sweep.Try(IsLongRun() ? 300 : 30, [&] {
            const BattleSweep::RoadPlace road = sweep.PickRoadPlace();
            BaseHero& hero = sweep.SpawnAnyHero(sweep.PickPost(road));
            hero.reviveTime = 1.5f;
            std::string story;
            for (int events = 2 + sweep.Roll(7); events > 0; --events) {
                story += sweep.Disturb(hero, road) + ", ";
                sweep.Describe(story);
                sweep.Run(0.1f * float(sweep.Roll(16)));
            }
            BattleSweep::RemoveEnemies();
            for (int i = 0; i < 120 && (hero.isDead || hero.movementModule->isMoving); ++i) sweep.Run(0.1f);
            if (sweep.Roll(2)) sweep.Run(0.5f * float(sweep.Roll(20)));
            const float side = hero.Position().x > 0 ? -1.f : 1.f;
            sweep.SpawnDummy(hero.Position() + Vec3{side * (0.2f + 0.1f * float(sweep.Roll(7))), 0});
            sweep.Run(5);
        });
    });
}

// Each hero's skill at places where the player can aim. The enemies or allies there must feel it, even if the hero is
// stunned, cursed or sent away after the charge is spent. The dead get their charge back.
TEST(RandomSweeps, HeroSkillsTakeEffect) {
    RunRandomSeeds(2, [](unsigned seed) {
        HeroSweep sweep(seed);
        sweep.Try(IsLongRun() ? 300 : 30, [&] {
            const BattleSweep::RoadPlace road = sweep.PickRoadPlace();
            BaseHero& hero = sweep.SpawnAnyHero(sweep.PickPost(road));
            const bool helpsAllies = hero.id == int(HeroType::Percy) || hero.id == int(HeroType::Humphrey) ||
                                     hero.id == int(HeroType::Celandine) || hero.id == int(HeroType::Garrick);
            const bool isAimed = hero.skillModule.PlayerSkill()->needsTargetPosition && !helpsAllies;
            const Vec3 aim = isAimed ? sweep.PickPost(sweep.Beside(road, 0.1f * float(sweep.Roll(80)) - 4))
                                     : hero.Position() + Vec3{hero.Position().x > 0 ? -0.8f : 0.8f, 0};
            if (!sweep.IsReachable(aim)) return;
            const BaseEnemy& dummy = sweep.SpawnDummy(aim);
            hero.reviveTime = 1;
            sweep.Run(0.2f);
            if (!dummy.IsDetectable()) return;  // in a tunnel, or caught by the griffin
            hero.canFight = false;              // so that only the skill can hurt the enemy
            const float healthBefore = dummy.health;
            const std::string figure = hero.myAnim->figure;
            const SkillCharges& charges = hero.skillModule.charges;
            ASSERT_EQ(Orders::CastSkill(hero, isAimed ? aim : hero.Position()), Orders::Result::DONE) << hero.MyName();
            for (int i = 0; i < 100 && charges.Count() == charges.Max(); ++i) sweep.Run(0.1f);
            if (charges.Count() == charges.Max()) return sweep.Report(hero, "does not cast the skill");
            const std::string interruption = sweep.Roll(2) ? sweep.Interrupt(hero) : "";
            sweep.Describe(interruption);
            // On her way to another place, Sable may pass the enemy between two of her shadows. A curse removes all
            // effects that the hero already has.
            const bool mayMiss =
                (hero.id == int(HeroType::Sable) && interruption == "move") || (helpsAllies && interruption == "curse");
            const auto hasEffect = [&] {
                if (!helpsAllies) return dummy.health < healthBefore;
                const auto isBuff = [](const StatusEffect* effect) { return effect->IsBuff(); };
                return std::ranges::any_of(hero.myEffects, isBuff) || hero.myAnim->figure != figure ||
                       BattleSweep::Living<Percy>().size() > 1;
            };
            for (int i = 0; i < 30 && !hasEffect(); ++i) sweep.Run(0.1f);
            if (!hasEffect() && !mayMiss && charges.Count() < charges.Max())
                sweep.Report(hero, "casts the skill without an effect");
        });
    });
}

// Each shot at an enemy that stands still hits it, also at double speed. Only shots count, since no hero has a skill.
TEST(RandomSweeps, HeroesHitWhatTheyShootAt) {
    RunRandomSeeds(2, [](unsigned seed) {
        HeroSweep sweep(seed);
        const std::vector<int> shooters{2, 5, 8, 9, 10, 11, 12, 13};
        sweep.Try(IsLongRun() ? 200 : 15, [&] {
            const int id = sweep.PickOne(shooters);
            for (int skill = 0; skill < 4; ++skill) Profile<Progress>().GetHeroItem(id)->GetSkill(skill)->level = 0;
            BaseHero& hero = sweep.SpawnHero(id, sweep.PickRoadPlace().Position());
            const float nearest = hero.myRange->Radius() + 0.4f, farthest = hero.shootingRange->Radius() - 0.1f;
            const float angle = 0.01f * float(sweep.Roll(628));
            const float distance = nearest + (farthest - nearest) * 0.01f * float(sweep.Roll(101));
            const Vec3 place = hero.Position() + Vec3{std::cos(angle), std::sin(angle)} * distance;
            if (farthest < nearest || !sweep.IsReachable(place)) return;
            const BaseEnemy& dummy = sweep.SpawnDummy(place);
            Clock& clock = World::Get().clock;
            clock.scale = 1 + float(sweep.Roll(2));
            double lastHit = clock.now + 1;  // the first shot may take a second longer
            float health = dummy.health;
            const float limit = 1.5f * hero.attackInterval + 0.4f;
            for (int i = 0; i < 60; ++i) {
                sweep.Run(0.1f);
                if (dummy.health < health) lastHit = clock.now;
                health = dummy.health;
                if (float(clock.now - lastHit) < limit || !dummy.IsDetectable()) continue;
                sweep.Report(hero, "misses an enemy that stands still");
                break;
            }
            clock.scale = 1;
        });
    });
}

// Heroes go wherever the player sends them, by any number of detours.
TEST(RandomSweeps, HeroesGoWhereTheyAreSent) {
    RunRandomSeeds(2, [](unsigned seed) {
        HeroSweep sweep(seed);
        sweep.Try(IsLongRun() ? 300 : 30, [&] {
            BaseHero& hero = sweep.SpawnAnyHero(sweep.PickPost(sweep.PickRoadPlace()));
            Vec3 goal = hero.Position();
            for (int orders = 1 + sweep.Roll(4); orders > 0; --orders) {
                const Vec2 half{Battle::Current().heroLimitX, Battle::Current().heroLimitY};
                const Vec2 place{half.x * (0.01f * float(sweep.Roll(200)) - 1),
                                 half.y * (0.01f * float(sweep.Roll(200)) - 1)};
                if (Orders::MoveHero(hero, GroundPosition(place)) == Orders::Result::DONE) goal = place;
                sweep.Run(0.1f * float(sweep.Roll(30)));
            }
            constexpr int kLongestWay = 400;  // tenths of a second, from one end of the largest map to the other
            for (int i = 0; i < kLongestWay && hero.myState == HeroState::MOVE; ++i) sweep.Run(0.1f);
            if (Vec2(hero.Position() - goal).Length() > 0.1f) sweep.Report(hero, "does not go where it is sent");
        });
    });
}
