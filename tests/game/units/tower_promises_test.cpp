#include "attack_recorder.h"
#include "base/random.h"
#include "battle/statuses/stun_effect.h"
#include "battle/tower_slot.h"
#include "battle/towers/archer.h"
#include "battle/towers/archer_tower.h"
#include "battle/towers/barrack_tower.h"
#include "battle/towers/soldiers/golem_minion.h"
#include "battle/towers/soldiers/soldier.h"
#include "battle/towers/tower_spawner.h"
#include "measurements.h"
#include "test_battlefield.h"

// Measures the numbers in the texts of towers' skills in a fight, at each level. Most damage is tested in
// promises_test.cpp.
namespace {

// A tower with a single skill, its soldiers at their rally point, and goblins that stand still.
struct TowerTrial : TestBattlefield {
    BaseTower& tower;
    SkillDetailsData numbers{};

    TowerTrial(const std::array<int, 3>& kind, int skill, int level) : tower(BuildTower(kind, {0, 0})) {
        Random::Seed(1);
        RunSeconds(3);
        for (int i = 0; i <= level; ++i) tower.UpgradeSkill(skill);
        numbers = tower.mySkills[size_t(skill)].skill->GetDetails(level);
    }
    static BaseTower& BuildTower(std::array<int, 3> kind, Vec2 place) {
        auto& slot = Node::Make("slot").Add<TowerSlot>();
        slot.defaultRallyPoint = place + Vec2{0, -1};
        BaseTower& tower = *TowerSpawner::GetTower(kind[0], kind[1], kind[2]);
        tower.GetNode().SetPosition(place);
        tower.InitTower(&slot);
        return tower;
    }
    BaseEnemy& SpawnGoblins(int count = 1, int id = 0) {
        BaseEnemy* first = nullptr;
        for (int i = 0; i < count; ++i) {
            BaseEnemy& one = SpawnGoblin({0.2f * float(i % 4) - 0.5f, -1}, 1e5f, 0, id);
            one.armor = one.resistance = 0;
            if (!first) first = &one;
        }
        return *first;
    }
    Soldier& FirstSoldier() { return *tower.As<BarrackTower>()->troops.at(0); }
    float MeasureDuration(const std::function<bool()>& holds, float most = 40) {
        int frames = 0;
        for (int left = int(most * 60); left > 0 && !holds(); --left) RunSeconds(1 / 60.0f);
        for (; frames < 60 * 40 && holds(); ++frames) RunSeconds(1 / 60.0f);
        return float(frames) / 60;
    }
    // The largest value during this time.
    float MaxDuring(float seconds, const std::function<float()>& value) {
        float most = value();
        for (int i = 0; i < int(seconds * 60); ++i) RunSeconds(1 / 60.0f), most = std::max(most, value());
        return most;
    }
    static float MoveSpeedLoss(const BaseUnit& unit) { return 100 * (1 - unit.moveSpeed / unit.moveSpeed.Base()); }
    static float AttackSpeedGain(const BaseUnit& unit) {
        return 100 * (unit.attackInterval.Base() / unit.attackInterval - 1);
    }
};

struct Promise {
    std::array<int, 3> tower;
    int skill;
    const char* name;
    Measurements (*measure)(TowerTrial& s);
};

const Promise kPromises[] = {
    {{0, 3, 0},
     0,
     "Judgement",
     [](TowerTrial& s) -> Measurements {
         BaseEnemy& goblin = s.SpawnGoblins();
         goblin.maxResistance = 10000;
         DamageRecorder recorder;
         s.RunSeconds(700);
         const float expected = s.numbers[4] / 100 * goblin.maxResistance;
         const auto strongHits =
             std::ranges::count_if(recorder.damages, [=](float one) { return one > expected * 0.9f; });
         const float least = *std::ranges::min_element(recorder.damages, {},
                                                       [=](float one) { return one > expected * 0.9f ? one : 1e9f; });
         return {{"chance", 100 * float(strongHits) / float(recorder.damages.size()), s.numbers[1], 0.6f},
                 {"damage", least, expected}};
     }},
    {{0, 3, 0},
     1,
     "Sunburst",
     [](TowerTrial& s) -> Measurements {
         s.SpawnGoblins();
         DamageRecorder recorder;
         s.RunSeconds(12);
         double first = 0, last = 0;
         for (size_t i = 0; i < recorder.damages.size(); ++i)
             if (std::abs(recorder.damages[i] - s.numbers[0]) < 0.1f ||
                 std::abs(recorder.damages[i] - s.numbers[0] * 1.5f) < 0.1f) {
                 if (first == 0) first = recorder.times[i];
                 if (recorder.times[i] - first < 4) last = recorder.times[i];  // later hits belong to the next burst
             }
         return {{"seconds", float(last - first), s.numbers[3], 0.3f}};
     }},
    {{0, 3, 1},
     0,
     "Lullaby",
     [](TowerTrial& s) -> Measurements {
         BaseEnemy& goblin = s.SpawnGoblins();
         DamageRecorder recorder;
         int slept = 0;
         for (int i = 0; i < 700 * 60; ++i) {
             s.RunSeconds(1 / 60.0f);
             if (!goblin.IsStunned()) continue;
             ++slept;
             goblin.RemoveAllEffects();  // wakes it for the next arrow
         }
         return {{"chance", 100 * float(slept) / float(recorder.damages.size()), s.numbers[1], 0.1f}};
     }},
    {{0, 3, 1},
     1,
     "Moonlight",
     [](TowerTrial& s) -> Measurements {
         const BaseTower& other = TowerTrial::BuildTower({0, 0, 0}, {1, 0});
         s.RunSeconds(2);
         const auto& archer = *other.As<ArcherTower>()->myArchers.at(0);
         return {{"reach", 100 * (other.attackRange / other.attackRange.Base() - 1), s.numbers[0]},
                 {"chance", archer.critChance - archer.critChance.Base(), s.numbers[1]}};
     }},
    {{0, 3, 2},
     1,
     "TwoMoons",
     [](TowerTrial& s) -> Measurements {
         const auto& archers = s.tower.As<ArcherTower>()->myArchers;
         BaseEnemy& goblin = s.SpawnGoblins();
         Archer& second = *archers.at(1);
         const float damage =
             second.DamageBeforeArmor({100, DamageType::PHYSICS, AttackType::RANGED, &second, &goblin});
         return {{"second shot", damage, s.numbers[0]}};
     }},
    {{1, 3, 0},
     0,
     "SecondBreath",
     [](TowerTrial& s) -> Measurements {
         Soldier& soldier = s.FirstSoldier();
         s.SpawnGoblins();
         s.RunSeconds(2);
         soldier.health = 1;
         return {{"healing", s.MaxDuring(4, [&] { return soldier.health; }) - 1, s.numbers[0], 0.1f}};
     }},
    {{1, 3, 0},
     1,
     "ShieldUp",
     [](TowerTrial& s) -> Measurements {
         const Soldier& soldier = s.FirstSoldier();
         s.SpawnGoblins();
         const float more = s.MaxDuring(6, [&] { return soldier.armor - soldier.armor.Base(); });
         return {{"armour", more, s.numbers[0]}};
     }},
    {{1, 3, 1},
     0,
     "SeeBlue",
     [](TowerTrial& s) -> Measurements {
         const Soldier& soldier = s.FirstSoldier();
         s.SpawnGoblins();
         const auto mean = [&] { return (soldier.minDamage + soldier.maxDamage) / 2; };
         const float before = mean();
         return {{"damage", 100 * (s.MaxDuring(8, mean) / before - 1), s.numbers[1]}};
     }},
    {{1, 3, 1},
     1,
     "CrackTheRune",
     [](TowerTrial& s) -> Measurements {
         Soldier& soldier = s.FirstSoldier();
         BaseEnemy& goblin = s.SpawnGoblin({8, 8});
         goblin.maxArmor = 1000;
         goblin.armor = goblin.resistance = 0;
         const float before = goblin.health;
         soldier.LaunchAttack({0, DamageType::PHYSICS, AttackType::MELEE, &soldier, &goblin});
         return {{"damage", before - goblin.health, s.numbers[1] / 100 * 1000}};
     }},
    {{1, 3, 2},
     0,
     "RollCall",
     [](TowerTrial& s) -> Measurements {
         Soldier& soldier = s.FirstSoldier();
         TestBattlefield::DealDamage(soldier, 1e9f);
         float attackSpeedGain = 0;
         const float seconds = s.MeasureDuration([&] {
             attackSpeedGain = std::max(attackSpeedGain, TowerTrial::AttackSpeedGain(soldier));
             return TowerTrial::AttackSpeedGain(soldier) > 1;
         });
         return {{"faster", attackSpeedGain, s.numbers[1]}, {"seconds", seconds, s.numbers[3]}};
     }},
    {{1, 3, 2},
     1,
     "DragonsDue",
     [](TowerTrial& s) -> Measurements {
         const BaseEnemy& goblin = s.SpawnGoblins();
         s.FirstSoldier().critChance = 0;
         DamageRecorder recorder(&s.FirstSoldier());
         s.RunSeconds(20);
         const float expected = s.numbers[1] / 100 * goblin.maxHealth;
         int number = 0, before = 0;
         for (const float one : recorder.damages) {
             ++before;
             if (one < expected) continue;
             if (!number) number = before;
             before = 0;
         }
         return {{"number", float(number), s.numbers[5]}, {"damage", recorder.MaxDamage(), expected, 0.02f}};
     }},
    {{2, 3, 1},
     1,
     "Hush",
     [](TowerTrial& s) -> Measurements {
         constexpr int kBoss = 13;
         BaseEnemy& boss = s.SpawnGoblins(1, kBoss);
         boss.armor = boss.resistance = 100;
         return {{"armour", s.MaxDuring(15, [&] { return 100 - boss.armor; }), s.numbers[1]}};
     }},
    {{2, 3, 2},
     0,
     "ColdHymn",
     [](TowerTrial& s) -> Measurements {
         BaseHero& hero = s.SpawnHero(0, {0.5f, 0.3f});
         hero.canFight = false;
         hero.maxHealth = 1e5f, hero.regenRate = 0;
         BaseEnemy& goblin = s.SpawnGoblins();
         goblin.armor = 200;
         s.RunSeconds(2);
         const float attackSpeedGain = s.MaxDuring(1, [&] { return TowerTrial::AttackSpeedGain(hero); });
         const float armour = s.MaxDuring(1, [&] { return 200 - goblin.armor; });
         const float moveSpeedLoss = s.MaxDuring(2, [&] { return TowerTrial::MoveSpeedLoss(goblin); });
         hero.health = 1;
         s.RunSeconds(20 * s.numbers[5]);
         return {{"faster", attackSpeedGain, s.numbers[0]},
                 {"healing", (hero.health - 1) / 20, s.numbers[1], 0.06f},
                 {"armour", armour, s.numbers[2]},
                 {"slower", moveSpeedLoss, s.numbers[3]}};
     }},
    {{2, 3, 2},
     1,
     "WhiteSilence",
     [](TowerTrial& s) -> Measurements {
         const BaseEnemy& goblin = s.SpawnGoblins(12);
         return {{"frost", s.MeasureDuration([&] { return goblin.IsStunned(); }), s.numbers[1], 0.05f}};
     }},
    {{3, 3, 0},
     0,
     "StickyGround",
     [](TowerTrial& s) -> Measurements {
         const BaseEnemy& goblin = s.SpawnGoblins();
         return {{"slower", s.MaxDuring(8, [&] { return TowerTrial::MoveSpeedLoss(goblin); }), s.numbers[1]}};
     }},
    {{3, 3, 1},
     0,
     "RunAlong",
     [](TowerTrial& s) -> Measurements {
         s.RunSeconds(20);
         s.tower.canAttack = false;
         const BaseEnemy& goblin = s.SpawnGoblins();
         float moveSpeedLoss = 0;
         const float seconds = s.MeasureDuration([&] {
             moveSpeedLoss = std::max(moveSpeedLoss, TowerTrial::MoveSpeedLoss(goblin));
             return TowerTrial::MoveSpeedLoss(goblin) > 1;
         });
         return {{"slower", moveSpeedLoss, s.numbers[1]}, {"seconds", seconds, s.numbers[2], 0.5f}};
     }},
    {{3, 3, 2},
     0,
     "LittleClinkers",
     [](TowerTrial& s) -> Measurements {
         const auto minions = [&] {
             std::vector<GolemMinion*> all;
             s.program.world.Root().GetAll(all);
             std::erase_if(all, [](const GolemMinion* one) { return !one->IsActive() || one->isDead; });
             return all;
         };
         s.RunSeconds(40);
         const size_t most = minions().size();
         const BaseEnemy& goblin = s.SpawnGoblin(minions().at(0)->Position());
         const float part = goblin.maxHealth / 100;
         s.RunSeconds(1);
         DamageRecorder recorder;
         TestBattlefield::DealDamage(*minions().at(0), 1e9f);
         s.tower.canAttack = false;
         s.RunSeconds(6);
         const auto flames = std::ranges::count_if(recorder.damages, [=](float one) { return one > part * 0.9f; });
         return {{"number", float(most), s.numbers[0]},
                 {"explosion", float(std::ranges::count(recorder.damages, s.numbers[1])), 1},
                 {"seconds of fire", float(flames), s.numbers[2]}};
     }},
    {{3, 3, 2},
     1,
     "HotRain",
     [](TowerTrial& s) -> Measurements {
         const BaseEnemy& goblin = s.SpawnGoblins();
         return {{"slower", s.MaxDuring(12, [&] { return TowerTrial::MoveSpeedLoss(goblin); }), s.numbers[1]}};
     }},
};

class TowerPromises : public testing::TestWithParam<size_t> {};

}  // namespace

TEST_P(TowerPromises, AreKept) {
    const Promise& promise = kPromises[GetParam()];
    for (int level = 0; level < kSkillLevels; ++level) {
        TowerTrial trial(promise.tower, promise.skill, level);
        for (const Measurement& one : promise.measure(trial))
            one.ExpectMatch(std::string(promise.name) + ", level " + std::to_string(level + 1));
    }
}
INSTANTIATE_TEST_SUITE_P(Promises, TowerPromises, testing::Range(size_t(0), std::size(kPromises)),
                         [](const auto& one) { return std::string(kPromises[one.param].name); });
