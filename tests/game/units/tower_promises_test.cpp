#include "base/chance.h"
#include "battle/statuses/stun_effect.h"
#include "battle/tower_point_controller.h"
#include "battle/towers/archer.h"
#include "battle/towers/archer_tower.h"
#include "battle/towers/barrack_tower.h"
#include "battle/towers/soldiers/golem_minion.h"
#include "battle/towers/soldiers/soldier.h"
#include "battle/towers/tower_spawner.h"
#include "blows.h"
#include "findings.h"
#include "hero_fixture.h"

// The numbers in the texts of what towers learn, measured in a fight at each level. How hard it hurts is tested with
// the other promises.
namespace {

// A tower that has learnt one thing alone, its soldiers at their post, and goblins who stand where they are put.
struct School : HeroField {
    BaseTower& tower;
    SkillDetailsData n{};

    School(const std::array<int, 3>& kind, int skill, int level) : tower(Build(kind, {0, 0})) {
        Chance::Seed(1);
        Pass(3);
        for (int i = 0; i <= level; ++i) tower.OnUpgradeSkill(skill);
        n = tower.mySkills[size_t(skill)].skill->GetDetails(level);
    }
    static BaseTower& Build(const std::array<int, 3>& kind, Vec2 place) {
        auto& slot = Node::Make("slot").Add<TowerPointController>();
        slot.defaultPos = place + Vec2{0, -1};
        BaseTower& tower = *TowerSpawner::GetTower(kind[0], kind[1], kind[2]);
        tower.GetNode().SetPosition(place);
        tower.InitTower(&slot);
        return tower;
    }
    BaseEnemy& Crowd(int count = 1, int id = 0) {
        BaseEnemy* first = nullptr;
        for (int i = 0; i < count; ++i) {
            BaseEnemy& one = Goblin({0.2f * float(i % 4) - 0.5f, -1}, 1e5f, 0, id);
            one.armor = one.resistance = 0;
            if (!first) first = &one;
        }
        return *first;
    }
    Soldier& FirstSoldier() { return *tower.As<BarrackTower>()->troops.at(0); }
    float Lasts(const std::function<bool()>& holds, float most = 40) {
        int frames = 0;
        for (int left = int(most * 60); left > 0 && !holds(); --left) Pass(1 / 60.0f);
        for (; frames < 60 * 40 && holds(); ++frames) Pass(1 / 60.0f);
        return float(frames) / 60;
    }
    // The most that it becomes in so many seconds.
    float Most(float seconds, const std::function<float()>& value) {
        float most = value();
        for (int i = 0; i < int(seconds * 60); ++i) Pass(1 / 60.0f), most = std::max(most, value());
        return most;
    }
    static float Slower(const BaseUnit& unit) { return 100 * (1 - unit.moveSpeed / unit.moveSpeed.Base()); }
    static float Faster(const BaseUnit& unit) { return 100 * (unit.attackSpeed.Base() / unit.attackSpeed - 1); }
};

struct Promise {
    std::array<int, 3> tower;
    int skill;
    const char* about;
    Findings (*measure)(School& s);
};

const Promise kPromises[] = {
    {{0, 3, 0},
     0,
     "Judgement",
     [](School& s) -> Findings {
         BaseEnemy& goblin = s.Crowd();
         goblin.maxResistance = 10000;
         Blows blows;
         s.Pass(700);
         const float told = s.n[4] / 100 * goblin.maxResistance;
         const auto judged = std::ranges::count_if(blows.felt, [=](float one) { return one > told * 0.9f; });
         const float least =
             *std::ranges::min_element(blows.felt, {}, [=](float one) { return one > told * 0.9f ? one : 1e9f; });
         return {{"chance", 100 * float(judged) / float(blows.felt.size()), s.n[1], 0.6f}, {"damage", least, told}};
     }},
    {{0, 3, 0},
     1,
     "Sunburst",
     [](School& s) -> Findings {
         s.Crowd();
         Blows blows;
         s.Pass(12);
         double first = 0, last = 0;
         for (size_t i = 0; i < blows.felt.size(); ++i)
             if (std::abs(blows.felt[i] - s.n[0]) < 0.1f || std::abs(blows.felt[i] - s.n[0] * 1.5f) < 0.1f) {
                 if (first == 0) first = blows.when[i];
                 if (blows.when[i] - first < 4) last = blows.when[i];  // then comes the next burst
             }
         return {{"seconds", float(last - first), s.n[3], 0.3f}};
     }},
    {{0, 3, 1},
     0,
     "Lullaby",
     [](School& s) -> Findings {
         const BaseEnemy& goblin = s.Crowd();
         Blows blows;
         int slept = 0;
         for (int i = 0; i < 700 * 60; ++i) {
             const bool wasAwake = !goblin.IsStun();
             s.Pass(1 / 60.0f);
             slept += wasAwake && goblin.IsStun();
         }
         return {{"chance", 100 * float(slept) / float(blows.felt.size()), s.n[1], 0.6f}};
     }},
    {{0, 3, 1},
     1,
     "Moonlight",
     [](School& s) -> Findings {
         const BaseTower& other = School::Build({0, 0, 0}, {1, 0});
         s.Pass(2);
         const auto& archer = *other.As<ArcherTower>()->myArchers.at(0);
         return {{"reach", 100 * (other.attackRange / other.attackRange.Base() - 1), s.n[0]},
                 {"chance", archer.critChance - archer.critChance.Base(), s.n[1]}};
     }},
    {{0, 3, 2},
     1,
     "TwoMoons",
     [](School& s) -> Findings {
         const auto& archers = s.tower.As<ArcherTower>()->myArchers;
         BaseEnemy& goblin = s.Crowd();
         Archer& second = *archers.at(1);
         const float damage =
             second.DamageBeforeArmour({100, DamageType::PHYSICS, AttackType::RANGED, &second, &goblin});
         return {{"second shot", damage, s.n[0]}};
     }},
    {{1, 3, 0},
     0,
     "SecondBreath",
     [](School& s) -> Findings {
         Soldier& soldier = s.FirstSoldier();
         s.Crowd();
         s.Pass(2);
         soldier.health = 1;
         return {{"healing", s.Most(4, [&] { return soldier.health; }) - 1, s.n[0], 0.1f}};
     }},
    {{1, 3, 0},
     1,
     "ShieldUp",
     [](School& s) -> Findings {
         const Soldier& soldier = s.FirstSoldier();
         s.Crowd();
         const float more = s.Most(6, [&] { return soldier.armor - soldier.armor.Base(); });
         return {{"armour", more, s.n[0]}};
     }},
    {{1, 3, 1},
     0,
     "SeeBlue",
     [](School& s) -> Findings {
         const Soldier& soldier = s.FirstSoldier();
         s.Crowd();
         const auto mean = [&] { return (soldier.minDamage + soldier.maxDamage) / 2; };
         const float before = mean();
         return {{"damage", 100 * (s.Most(8, mean) / before - 1), s.n[1]}};
     }},
    {{1, 3, 1},
     1,
     "CrackTheRune",
     [](School& s) -> Findings {
         Soldier& soldier = s.FirstSoldier();
         BaseEnemy& goblin = s.Goblin({8, 8});
         goblin.maxArmor = 1000;
         goblin.armor = goblin.resistance = 0;
         const float before = goblin.health;
         soldier.EventAttack({0, DamageType::PHYSICS, AttackType::MELEE, &soldier, &goblin});
         return {{"damage", before - goblin.health, s.n[1] / 100 * 1000}};
     }},
    {{1, 3, 2},
     0,
     "RollCall",
     [](School& s) -> Findings {
         Soldier& soldier = s.FirstSoldier();
         HeroField::Hit(soldier, 1e9f);
         float faster = 0;
         const float seconds = s.Lasts([&] {
             faster = std::max(faster, School::Faster(soldier));
             return School::Faster(soldier) > 1;
         });
         return {{"faster", faster, s.n[1]}, {"seconds", seconds, s.n[3]}};
     }},
    {{1, 3, 2},
     1,
     "DragonsDue",
     [](School& s) -> Findings {
         const BaseEnemy& goblin = s.Crowd();
         Blows blows(&s.FirstSoldier());
         s.Pass(12);
         const float told = s.n[1] / 100 * goblin.maxHealth;
         int number = 0, before = 0;
         for (const float one : blows.felt) {
             ++before;
             if (one < told) continue;
             if (!number) number = before;
             before = 0;
         }
         return {{"number", float(number), s.n[5]}, {"damage", blows.Hardest(), told, 0.02f}};
     }},
    {{2, 3, 1},
     1,
     "Hush",
     [](School& s) -> Findings {
         constexpr int kBoss = 13;
         BaseEnemy& boss = s.Crowd(1, kBoss);
         boss.armor = boss.resistance = 100;
         return {{"armour", s.Most(15, [&] { return 100 - boss.armor; }), s.n[1]}};
     }},
    {{2, 3, 2},
     0,
     "ColdHymn",
     [](School& s) -> Findings {
         BaseHero& hero = s.Hero(0, {0.5f, 0.3f});
         hero.canFight = false;
         hero.maxHealth = 1e5f, hero.regenRate = 0;
         BaseEnemy& goblin = s.Crowd();
         goblin.armor = 200;
         s.Pass(2);
         const float faster = s.Most(1, [&] { return School::Faster(hero); });
         const float armour = s.Most(1, [&] { return 200 - goblin.armor; });
         const float slower = s.Most(2, [&] { return School::Slower(goblin); });
         hero.health = 1;
         s.Pass(20 * s.n[5]);
         return {{"faster", faster, s.n[0]},
                 {"healing", (hero.health - 1) / 20, s.n[1], 0.06f},
                 {"armour", armour, s.n[2]},
                 {"slower", slower, s.n[3]}};
     }},
    {{2, 3, 2},
     1,
     "WhiteSilence",
     [](School& s) -> Findings {
         const BaseEnemy& goblin = s.Crowd(12);
         return {{"frost", s.Lasts([&] { return goblin.IsStun(); }), s.n[1], 0.05f}};
     }},
    {{3, 3, 0},
     0,
     "StickyGround",
     [](School& s) -> Findings {
         const BaseEnemy& goblin = s.Crowd();
         return {{"slower", s.Most(8, [&] { return School::Slower(goblin); }), s.n[1]}};
     }},
    {{3, 3, 1},
     0,
     "RunAlong",
     [](School& s) -> Findings {
         s.Pass(20);
         s.tower.canAttack = false;
         const BaseEnemy& goblin = s.Crowd();
         float slower = 0;
         const float seconds = s.Lasts([&] {
             slower = std::max(slower, School::Slower(goblin));
             return School::Slower(goblin) > 1;
         });
         return {{"slower", slower, s.n[1]}, {"seconds", seconds, s.n[2], 0.5f}};
     }},
    {{3, 3, 2},
     0,
     "LittleClinkers",
     [](School& s) -> Findings {
         const auto minions = [&] {
             std::vector<GolemMinion*> all;
             s.program.world.Root().GetAll(all);
             std::erase_if(all, [](const GolemMinion* one) { return !one->IsActive() || one->isDead; });
             return all;
         };
         s.Pass(40);
         const size_t most = minions().size();
         const BaseEnemy& goblin = s.Goblin(minions().at(0)->Position());
         const float part = goblin.maxHealth / 100;
         s.Pass(1);
         Blows blows;
         HeroField::Hit(*minions().at(0), 1e9f);
         s.tower.canAttack = false;
         s.Pass(6);
         const auto flames = std::ranges::count_if(blows.felt, [=](float one) { return one > part * 0.9f; });
         return {{"number", float(most), s.n[0]},
                 {"explosion", float(std::ranges::count(blows.felt, s.n[1])), 1},
                 {"seconds of fire", float(flames), s.n[2]}};
     }},
    {{3, 3, 2},
     1,
     "HotRain",
     [](School& s) -> Findings {
         const BaseEnemy& goblin = s.Crowd();
         return {{"slower", s.Most(12, [&] { return School::Slower(goblin); }), s.n[1]}};
     }},
};

class TowerPromises : public testing::TestWithParam<size_t> {};

}  // namespace

TEST_P(TowerPromises, AreKept) {
    const Promise& promise = kPromises[GetParam()];
    for (int level = 0; level < kSkillLevels; ++level) {
        School school(promise.tower, promise.skill, level);
        for (const Finding& one : promise.measure(school))
            one.Check(std::string(promise.about) + ", level " + std::to_string(level + 1));
    }
}
INSTANTIATE_TEST_SUITE_P(Promises, TowerPromises, testing::Range(size_t(0), std::size(kPromises)),
                         [](const auto& one) { return std::string(kPromises[one.param].about); });
