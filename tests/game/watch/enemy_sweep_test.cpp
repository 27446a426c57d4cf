#include "../units/random_battle_actions.h"
#include "battle/enemies/base_enemy_skill.h"
#include "battle/heroes/base_hero.h"
#include "battle/rules/orders.h"
#include "battle_sweep.h"
#include "ids/enemy_id.h"

#include <gtest/gtest.h>

namespace {

// Starts a battle of any difficulty.
void PickDifficulty(BattleSetup& battle, unsigned seed) { battle.difficulty = DifficultyType(seed / 40 % 3); }

struct EnemySweep : BattleSweep {
    explicit EnemySweep(unsigned seed)
        : BattleSweep(seed, [seed](BattleSetup& battle) { PickDifficulty(battle, seed); }) {}

    int RollKind() {
        constexpr int kThroneMap = 39, kKing = 33;  // King Dormund, whose death or escape ends the battle there
        return Roll(Battle::Current().setup.mapId == kThroneMap ? kKing : kKing + 1);
    }
    RoadPlace PickGate() {
        RoadPlace gate = PickRoadPlace();
        gate.distance = 0;
        return gate;
    }
    BaseEnemy& SpawnAnyone(RoadPlace place) {
        constexpr float kEntrance = 0.11f;  // share of the road in which some bosses would still have to speak
        place.distance = std::max(place.distance, place.lane->length * kEntrance);
        return SpawnEnemy(RollKind(), place);
    }
    void SpawnDefenders(const RoadPlace& place) {
        for (int i = Roll(3); i >= 0; --i) {
            const RoadPlace post = Beside(place, 0.1f * float(Roll(30)));
            if (!Map().IsWalkable(post.Position())) continue;
            const int hero = PickOne(kHeroes);
            if (std::ranges::none_of(Living<BaseHero>(), [=](const BaseHero* one) { return one->id == hero; }))
                SpawnHero(hero, post.Position());
        }
        for (int i = Roll(3); i > 0; --i) {
            const size_t slot = size_t(Roll(int(Map().Slots().size())));
            const int level = Roll(4);
            if (!Map().Slots()[slot]->myTower) BattleRun::BuildTower(slot, Roll(4), level, level == 3 ? Roll(3) : 0);
        }
    }
};

}  // namespace

// Each kind of enemy walks from a gate to the exit, alone or in a crowd.
TEST(RandomSweeps, EnemiesWalkAllRoads) {
    RunRandomSeeds(2, [](unsigned seed) {
        EnemySweep sweep(seed);
        sweep.Try(IsLongRun() ? 100 : 4, [&] {
            const BattleSweep::RoadPlace gate = sweep.PickGate();
            for (int i = sweep.Roll(3) ? 1 : 12; i > 0; --i) {
                sweep.SpawnEnemy(sweep.RollKind(), sweep.Beside(gate, 0));
                sweep.Run(0.1f * float(sweep.Roll(20)));
            }
            constexpr float kMaxTime = 200;
            for (float time = 0; time < kMaxTime && Battle::Current().activeEnemyCount > 0; time += 5) sweep.Run(5);
        });
    });
}

// Enemies and bosses meet heroes, soldiers and towers anywhere on the road.
TEST(RandomSweeps, EnemiesFightOnAllRoads) {
    RunRandomSeeds(2, [](unsigned seed) {
        EnemySweep sweep(seed);
        sweep.Try(IsLongRun() ? 200 : 8, [&] {
            const BattleSweep::RoadPlace place = sweep.PickRoadPlace();
            sweep.SpawnDefenders(place);
            sweep.Run(1.5f);
            for (int i = sweep.Roll(3) ? 1 : 5; i > 0; --i)
                sweep.SpawnAnyone(sweep.Beside(place, -2 - 0.1f * float(sweep.Roll(20))));
            sweep.Run(25);
        });
    });
}

// Units of both sides are stunned, frozen, poisoned, cleansed and thrown back in the middle of a fight, while heroes
// cast their skills.
TEST(RandomSweeps, EffectsEnd) {
    RunRandomSeeds(2, [](unsigned seed) {
        EnemySweep sweep(seed);
        sweep.Try(IsLongRun() ? 100 : 5, [&] {
            RandomBattleActions actions([&](float seconds) { sweep.Run(seconds); }, unsigned(sweep.Roll(1 << 30)), {});
            BattleSweep::RoadPlace place = sweep.PickRoadPlace();
            place.distance = std::max(place.distance, 0.25f * place.lane->length);
            sweep.SpawnDefenders(place);
            for (int i = 0; i < 30; ++i) {
                if (sweep.Roll(5) == 0) sweep.SpawnAnyone(sweep.Beside(place, 0.1f * float(sweep.Roll(40)) - 4));
                std::vector<MeleeUnit*> units = BattleSweep::Living<MeleeUnit>();
                std::erase_if(units,
                              [](const MeleeUnit* unit) {  // a hole near the gate would catch them again and again
                                  const auto* enemy = unit->As<BaseEnemy>();
                                  return enemy && enemy->LaneProgress() < 0.1f;
                              });
                if (units.empty()) continue;
                MeleeUnit& unit = *sweep.PickOne(units);
                if (const Ref<BaseHero> hero = unit.As<BaseHero>(); hero && hero->IsRealHero() && sweep.Roll(2)) {
                    const Vec3 aim = sweep.PickOne(units)->Position();
                    if (sweep.Map().CanAimAt(aim)) Orders::CastSkill(*hero, aim);
                    sweep.Run(1);
                    if (hero) hero->CancelAiming();  // Ottoline would go on channelling
                } else {
                    actions.ApplyRandomEffect(unit, 0.03f + 0.5f * float(sweep.Roll(8)));
                }
                sweep.Run(0.1f * float(1 + sweep.Roll(6)));
            }
            sweep.Run(15);
        });
    });
}

// Units of both sides fall in the middle of a fight. Enemies flee when a boss dies, or rise where another unit died.
TEST(RandomSweeps, EnemiesGoOnAfterDeaths) {
    RunRandomSeeds(2, [](unsigned seed) {
        EnemySweep sweep(seed);
        sweep.Try(IsLongRun() ? 100 : 2, [&] {
            BattleSweep::RoadPlace place = sweep.PickRoadPlace();
            place.distance = std::max(place.distance, 0.25f * place.lane->length);
            sweep.SpawnDefenders(place);
            for (int i = 0; i < 20; ++i) {
                sweep.SpawnAnyone(sweep.Beside(place, 0.1f * float(sweep.Roll(40)) - 4));
                std::vector<MeleeUnit*> units = BattleSweep::Living<MeleeUnit>();
                std::erase_if(units, [](const MeleeUnit* unit) { return !unit->CanBeTargeted(); });  // the throne
                if (sweep.Roll(3) == 0) TestBattlefield::DealDamage(*sweep.PickOne(units), 1e9f);
                sweep.Run(0.1f * float(1 + sweep.Roll(20)));
            }
            sweep.Run(15);
        });
    });
}

// The blocker falls after a skill has begun, and another unit stands in its place. The skill reaches that one, or
// strengthens the enemy's side, or can be used again at once.
TEST(RandomSweeps, EnemiesWasteNoSkillOnTheDead) {
    RunRandomSeeds(2, [](unsigned seed) {
        EnemySweep sweep(seed);
        for (BaseUnit* unit : BattleSweep::Living<BaseUnit>()) unit->GetNode().SetActive(false);  // placed by the map
        sweep.Try(IsLongRun() ? 300 : 40, [&] {
            const auto spawnHero = [&](int id, const Vec3& post) -> BaseHero& {
                BaseHero& hero = sweep.SpawnHero(id, post);
                hero.skillModule.canCast = false;
                hero.health = hero.maxHealth = 1e5f;
                return hero;
            };
            BattleSweep::RoadPlace place = sweep.PickRoadPlace();
            place.distance = std::max(place.distance, 0.25f * place.lane->length);
            BaseHero& blocker = spawnHero(0, place.Position());
            BaseEnemy& enemy = sweep.SpawnEnemy(sweep.RollKind(), sweep.Beside(place, -1));
            enemy.maxHealth = 1e6f;
            enemy.health = 0.95f * enemy.maxHealth;  // some skills wait for a wound

            const BaseEnemySkill* begun = nullptr;
            Vec3 before;  // the blocker's position shortly before the skill
            for (int tenths = 0; tenths < 200 && !begun; ++tenths) {
                before = blocker.Position();
                std::vector<BaseEnemySkill*> ready(enemy.skills.begin(), enemy.skills.end());
                std::erase_if(ready, [](const BaseEnemySkill* skill) { return !skill->isReady; });
                sweep.Run(0.1f);
                for (const BaseEnemySkill* skill : ready)
                    if (!skill->isReady && enemy.IsCasting()) begun = skill;
            }
            if (!begun) return;
            const size_t enemies = BattleSweep::Living<BaseEnemy>().size(), effects = enemy.myEffects.size();
            const float health = blocker.health;
            sweep.Run(0.1f * float(sweep.Roll(6)));
            const bool isTooLate = blocker.health < health || !blocker.myEffects.empty();
            const bool isInFront = std::abs(blocker.Position().y - enemy.Position().y) < 0.5f;  // where all skills hit
            const bool isWalking = blocker.GetFuturePosition(1) != before;
            const bool isAhead = isWalking && enemy.id == EnemyId::MOTHER_GLOAM;  // her meteors fall where it would go
            if (isTooLate || !isInFront || isAhead || enemy.IsStunned()) return;
            constexpr float kLongPause = 60;  // without other attacks, which would hit the next unit, too
            enemy.attackInterval.Reset(enemy.maxAttackInterval = kLongPause);
            enemy.DelayAttack(kLongPause);
            blocker.ReceiveAttack({BaseUnit::kKnockOutDamage, DamageType::KO, AttackType::AOE});
            BaseHero& next = spawnHero(7, blocker.Position());
            next.canFight = next.movementModule->allowsMoves = false;  // or it would become the enemy's opponent
            const auto hasWorked = [&] {
                return next.isDead || next.health < next.maxHealth || !next.myEffects.empty() ||
                       enemy.myEffects.size() > effects || enemy.moveSpeed > enemy.moveSpeed.Base() ||
                       BattleSweep::Living<BaseEnemy>().size() > enemies;
            };
            for (int tenths = 0; tenths < 45 && !begun->isReady && !hasWorked(); ++tenths) sweep.Run(0.1f);
            if (!begun->isReady && !hasWorked())
                sweep.Report(enemy, "wastes a skill on the dead: " + std::string(begun->GetType().name));
        });
    });
}
