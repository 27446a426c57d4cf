#include "../random_seeds.h"
#include "attack_recorder.h"
#include "base/random.h"
#include "battle/heroes/garrick.h"
#include "battle/heroes/isolde.h"
#include "battle/heroes/percy.h"
#include "battle/heroes/rory.h"
#include "battle/heroes/stack_skill.h"
#include "battle/heroes/tavish.h"
#include "battle/heroes/wolfcub_hero.h"
#include "battle/missiles/piercing_bullet.h"
#include "battle/statuses/afflict.h"
#include "battle/towers/soldiers/dragoon_soul.h"
#include "measurements.h"
#include "random_hero.h"
#include "test_battlefield.h"

// Measures nearly every number in the texts of heroes' skills in a fight, at each level and for heroes with random
// upgrades.
namespace {

using TextNumbers = std::vector<float>;  // the numbers in the skill's text, from {0} on

struct SkillCase {
    int hero, skill, level;
    unsigned seed = 0;  // of the hero's upgrades; 0 for none
};

// A hero who knows only this skill stands in front of a goblin and attacks only when the test demands it.
struct SkillTrial : TestBattlefield {
    BaseHero& hero;
    BaseHeroSkill& skill;
    TextNumbers numbers;
    BaseEnemy& goblin;

    explicit SkillTrial(const SkillCase& testCase)
        : hero(SpawnTrainedHero(testCase)),
          skill(*hero.skillModule.GetSkill(testCase.skill)),
          numbers(ReadNumbers(skill, testCase.level)),
          goblin(SpawnGoblin({-0.7f, 0}, 1e5f)) {
        hero.critChance = 0, hero.critDamage = 0;
        hero.minDamage = hero.maxDamage.Base();
        hero.minRangedDamage = hero.maxRangedDamage.Base();
        for (int i = 0; i < 300 && !hero.isInPosition; ++i) RunWithoutAttacks();
        EXPECT_TRUE(hero.isInPosition);
        RunWithoutAttacks(2);
        hero.SetHealth(hero.maxHealth);
    }

    void RunWithoutAttacks(float seconds = kFrame) {
        for (int frames = int(std::lround(seconds / kFrame)); frames > 0; --frames)
            RunSeconds(kFrame), hero.DelayAttack();
    }
    void PlaySkill() {
        m_startTime = World::Get().clock.now;
        if (&skill == hero.skillModule.PlayerSkill()) {
            hero.isPlayerControlled = true;
            hero.CastPlayerSkill(goblin.Position(), {});
        } else {
            skill.PlaySkill();
        }
    }
    // Waits until the condition holds, and returns for how many seconds it does.
    float MeasureDuration(const std::function<bool()>& holds) {
        constexpr int kMost = 60 * 15;
        int frames = 0;
        for (int left = kMost; left > 0 && !holds(); --left) RunWithoutAttacks();
        for (; frames < kMost && holds(); ++frames) RunWithoutAttacks();
        return float(frames) * kFrame;
    }
    // The largest value during this time.
    float MaxDuring(float seconds, const std::function<float()>& value) {
        float most = value();
        for (int frames = int(seconds / kFrame); frames > 0; --frames)
            RunWithoutAttacks(), most = std::max(most, value());
        return most;
    }
    float AttackDamage() const { return std::max<float>(hero.maxDamage, hero.maxRangedDamage); }
    float AttackSpeedGain() const { return 100 * (hero.attackInterval.Base() / hero.attackInterval - 1); }  // percent
    // Percent by which the attack interval is shorter. Skills with stacks state their effect in this way.
    float AttackIntervalCut() const { return 100 * (1 - hero.attackInterval / hero.attackInterval.Base()); }
    float MoveSpeedLoss(const BaseUnit& unit) const { return 100 * (1 - unit.moveSpeed / unit.moveSpeed.Base()); }
    // Percent of the tries in which `happens` returns true.
    static float PercentOf(int times, const std::function<bool()>& happens) {
        int count = 0;
        for (int i = 0; i < times; ++i) count += happens();
        return 100 * float(count) / float(times);
    }
    void AttackUnit(BaseUnit& victim) {
        hero.onAttack.Raise({0, DamageType::PHYSICS, AttackType::MELEE, &hero, &victim});
    }
    float MeasureDamage(BaseUnit& victim, float damage = 100) {
        const float before = victim.health;
        DealDamage(victim, damage);
        return before - victim.health;
    }
    void Kill(BaseUnit& victim) { DealDamage(victim, 1e9f, AttackType::AOE, &hero); }
    // Seconds by which the cooldown of the player's skill was shortened.
    float SavedCooldown() const {
        const auto elapsed = float(World::Get().clock.now - m_startTime);
        return skill.skillData->cooldown - elapsed - hero.skillModule.charges.SecondsLeft();
    }
    template<class T>
    std::vector<T*> FindLiving() {
        std::vector<T*> all;
        program.world.Root().GetAll(all);
        std::erase_if(all, [](const T* one) { return !one->IsActive() || one->isDead; });
        return all;
    }

private:
    static constexpr float kFrame = 1 / 60.0f;
    double m_startTime = 0;
    BaseHero& SpawnTrainedHero(const SkillCase& testCase) {
        Random::Seed(testCase.seed + 1);
        if (std::mt19937 random(testCase.seed); testCase.seed > 0) RandomiseHero(testCase.hero, random);
        for (int i = 0; i < 4; ++i)
            Profile<Progress>().GetHeroItem(testCase.hero)->GetSkill(i)->level =
                i == testCase.skill ? testCase.level : 0;
        return SpawnHero(testCase.hero);
    }
    static TextNumbers ReadNumbers(const BaseHeroSkill& skill, int level) {
        TextNumbers numbers;
        for (int place = 0; place <= 10; ++place)
            numbers.push_back(std::strtof(skill.skillData->GetDetails(place, level).c_str(), nullptr));
        return numbers;
    }
};

// How much the goblin is slowed, and for how long.
Measurements MeasureSlow(SkillTrial& t, float percent, float seconds) {
    float most = 0;
    const float lasted = t.MeasureDuration([&] {
        const float now = t.MoveSpeedLoss(t.goblin);
        most = std::max(most, now);
        return now > 1;
    });
    return {{"slower", most, percent}, {"seconds", lasted, seconds, 0.05f}};
}

SkillCase WithoutSkill(SkillCase testCase) {
    testCase.level = 0;
    return testCase;
}

struct Promise {
    int hero, skill;
    const char* name;
    Measurements (*measure)(const SkillCase& testCase);
};

// The damage of the skill to one enemy without armour.
template<float (*Expected)(const TextNumbers& n, const SkillTrial& t)>
Measurements MeasureSkillDamage(const SkillCase& testCase) {
    SkillTrial t(testCase);
    const float expected = Expected(t.numbers, t), before = t.goblin.health;
    t.PlaySkill();
    t.RunWithoutAttacks(9);
    return {{"damage", before - t.goblin.health, expected}};
}
float FirstNumber(const TextNumbers& n, const SkillTrial&) { return n[0]; }
float PlusAttack(const TextNumbers& n, const SkillTrial& t) { return n[0] + n[1] / 100 * t.AttackDamage(); }
float PlusResistance(const TextNumbers& n, const SkillTrial& t) { return n[0] + n[1] / 100 * t.hero.resistance; }
float PlusHealth(const TextNumbers& n, const SkillTrial& t) { return n[0] + n[1] / 100 * t.hero.maxHealth; }

constexpr float kRandomTolerance = 0.2f;  // for values that depend on chance

const Promise kPromises[] = {
    // ---- Bram
    {0, 0, "Damage", MeasureSkillDamage<PlusAttack>},
    {0, 0, "StunAndWait",
     [](const SkillCase& testCase) -> Measurements {
         SkillTrial t(testCase);
         t.SpawnGoblin({-0.9f, 0.2f});
         t.PlaySkill();
         constexpr float kBreath = 8, kUntilLanding = 0.4f;  // at least kBreath seconds of the cooldown always remain
         const float least = std::max(t.skill.skillData->cooldown - kUntilLanding - kBreath, 0.0f);
         const float stun = t.MeasureDuration([&] { return t.goblin.IsStunned(); });
         return {{"stun", stun, t.numbers[3], 0.05f}, {"seconds saved by two", t.SavedCooldown(), std::min(2 * t.numbers[4], least), 0.05f}};
     }},
    {0, 1, "Damage",
     [](const SkillCase& testCase) -> Measurements {
         SkillTrial t(testCase);
         BaseEnemy& other = t.SpawnGoblin({-1, 0.1f});
         t.RunWithoutAttacks(0.1f);
         const float before = other.health;
         t.AttackUnit(t.goblin);
         return {{"damage beside", before - other.health, t.numbers[0]}};
     }},
    {0, 2, "ChanceAndHealing",
     [](const SkillCase& testCase) -> Measurements {
         SkillTrial t(testCase);
         float healed = 0;
         const float share = SkillTrial::PercentOf(20000, [&] {
             t.hero.SetHealth(t.hero.maxHealth / 2);
             t.AttackUnit(t.goblin);
             if (!t.goblin.isDead) return false;
             healed = t.hero.health - t.hero.maxHealth / 2;
             t.goblin.isDead = false;
             t.goblin.health = t.goblin.maxHealth;
             return true;
         });
         return {{"chance", share, t.numbers[0], kRandomTolerance}, {"healing", healed, t.numbers[1] / 100 * t.hero.maxHealth / 2}};
     }},
    {0, 3, "SpeedAndTime",
     [](const SkillCase& testCase) -> Measurements {
         SkillTrial t(testCase);
         t.PlaySkill();
         const float attackSpeedGain = t.MaxDuring(1.5f, [&] { return t.AttackSpeedGain(); });
         return {{"faster", attackSpeedGain, t.numbers[0]}, {"seconds", t.MeasureDuration([&] { return t.AttackSpeedGain() > 0.1f; }) + 1.5f, t.numbers[3], 0.3f}};
     }},
    // ---- Wren
    {2, 0, "Damage", MeasureSkillDamage<PlusAttack>},
    {2, 0, "Frost",
     [](const SkillCase& testCase) -> Measurements {
         SkillTrial t(testCase);
         t.PlaySkill();
         return {{"frost", t.MeasureDuration([&] { return t.goblin.IsStunned(); }), t.numbers[2], 0.03f}};
     }},
    {2, 1, "CriticalHits",
     [](const SkillCase& testCase) -> Measurements {
         const int without = SkillTrial(WithoutSkill(testCase)).hero.maxCritChance;
         SkillTrial t(testCase);
         return {{"chance", float(t.hero.maxCritChance - without), std::round(t.numbers[0]), 0.1f}};
     }},
    {2, 2, "Speed",
     [](const SkillCase& testCase) -> Measurements {
         const float without = 1 / SkillTrial(WithoutSkill(testCase)).hero.maxAttackInterval;
         SkillTrial t(testCase);
         const HeroStats& base = t.hero.dataModule.statBreakdown.base;
         const float steps = std::trunc(t.hero.maxRangedDamage / t.numbers[2]);
         return {{"faster", 100 * (1 / t.hero.maxAttackInterval - without) * base.attackInterval, t.numbers[0] + steps * t.numbers[1],
                  testCase.seed ? 0.3f : 0.01f}};  // clothes change the speed, too
     }},
    {2, 3, "Damage", MeasureSkillDamage<FirstNumber>},
    {2, 3, "Slowness",
     [](const SkillCase& testCase) -> Measurements {
         SkillTrial t(testCase);
         t.PlaySkill();
         return MeasureSlow(t, t.numbers[1], t.numbers[3]);
     }},
    // ---- Percy
    {3, 0, "Images",
     [](const SkillCase& testCase) -> Measurements {
         SkillTrial t(testCase);
         t.PlaySkill();
         t.RunWithoutAttacks(1.5f);
         auto images = t.FindLiving<Percy>();
         std::erase_if(images, [](const Percy* one) { return one->IsRealHero(); });
         if (images.empty()) return {{"images", 0, t.numbers[0]}};
         Percy& image = *images[0];
         return {{"images", float(images.size()), t.numbers[0]},
                 {"their health", image.maxHealth, t.numbers[1] / 100 * t.hero.maxHealth},
                 {"their damage", image.maxDamage, t.numbers[1] / 100 * t.hero.maxDamage},
                 {"seconds", t.MeasureDuration([&] { return !image.isDead; }) + 1.5f, t.numbers[3], 0.15f}};
     }},
    {3, 1, "Damage", MeasureSkillDamage<[](const TextNumbers& n, const SkillTrial& t) { return n[1] + n[2] / 100 * t.hero.armor; }>},
    {3, 1, "Chance",
     [](const SkillCase& testCase) -> Measurements {
         SkillTrial t(testCase);
         return {{"chance", SkillTrial::PercentOf(4000,
                                         [&] {
                                             t.skill.isReady = false;
                                             t.hero.SetHealth(t.hero.maxHealth);
                                             TestBattlefield::DealDamage(t.hero, 1);
                                             return t.skill.isReady;
                                         }),
                  t.numbers[0], kRandomTolerance}};
     }},
    {3, 2, "LessDamage",
     [](const SkillCase& testCase) -> Measurements {
         SkillTrial t(testCase);
         const float one = t.MeasureDamage(t.hero, 10);
         t.SpawnGoblin({-0.9f, 0.2f}), t.SpawnGoblin({-0.9f, -0.2f});
         t.RunWithoutAttacks(0.5f);
         return {{"before one", 10 * (10 - one), t.numbers[0] + t.numbers[1]},
                 {"before three", 10 * (10 - t.MeasureDamage(t.hero, 10)), t.numbers[0] + 3 * t.numbers[1]}};
     }},
    {3, 3, "Damage", MeasureSkillDamage<[](const TextNumbers& n, const SkillTrial& t) { return n[1] / 100 * t.hero.armor; }>},
    {3, 3, "NumberStunAndOpenness",
     [](const SkillCase& testCase) -> Measurements {
         SkillTrial t(testCase);
         int recorder = 1;
         for (; recorder < 30 && !t.skill.CanPlay(); ++recorder) t.hero.Attack();
         t.PlaySkill();
         const float stun = t.MeasureDuration([&] { return t.goblin.IsStunned(); });
         const float more = t.MeasureDamage(t.goblin) - 100;
         const float open = t.MeasureDuration([&] { return t.MeasureDamage(t.goblin) > 101; });
         return {{"number", float(recorder), t.numbers[0]},
                 {"stun", stun, t.numbers[2], 0.05f},
                 {"more damage", more, t.numbers[3]},
                 {"seconds", stun + open, t.numbers[4], 0.03f}};
     }},
    // ---- Mortimer
    {4, 0, "Damage", MeasureSkillDamage<[](const TextNumbers& n, const SkillTrial&) { return n[1]; }>},
    {4, 0, "TimeSlownessHealingAndWait",
     [](const SkillCase& testCase) -> Measurements {
         SkillTrial t(testCase);
         t.hero.maxHealth = 1e5f;
         t.hero.SetHealth(1);
         t.PlaySkill();
         Measurements all = MeasureSlow(t, t.numbers[2], t.numbers[0]);
         all.push_back({"healing", t.hero.health - 1, t.numbers[3] / 100 * t.numbers[1]});
         all.push_back({"seconds saved", t.SavedCooldown(), t.numbers[4], 0.05f});
         return all;
     }},
    {4, 1, "ChanceTimeAndNumber",
     [](const SkillCase& testCase) -> Measurements {
         SkillTrial t(testCase);
         const auto raised = [&] { return t.FindLiving<Soldier>(); };
         const float share = SkillTrial::PercentOf(3000, [&] {
             BaseEnemy& one = t.SpawnGoblin({-1, 0.5f}, 1);
             one.NotifySpawned();
             t.Kill(one);
             one.ReturnToPool();
             const auto now = raised();
             for (Soldier* soldier : now) soldier->GetNode().Destroy();
             return !now.empty();
         });
         t.RunWithoutAttacks(0.1f);
         size_t most = 0;
         for (int i = 0; i < 200; ++i) {
             BaseEnemy& one = t.SpawnGoblin({-1, 0.5f}, 1);
             one.NotifySpawned();
             t.Kill(one);
             one.ReturnToPool();
             most = std::max(most, raised().size());
         }
         return {{"chance", share, t.numbers[1], kRandomTolerance},
                 {"number", float(most), t.numbers[6]},
                 {"seconds", t.MeasureDuration([&] { return !raised().empty(); }), t.numbers[3], 0.05f}};
     }},
    {4, 2, "Damage", MeasureSkillDamage<[](const TextNumbers& n, const SkillTrial& t) { return n[0] + t.AttackDamage(); }>},
    {4, 2, "Chance",
     [](const SkillCase& testCase) -> Measurements {
         SkillTrial t(testCase);
         return {{"chance", SkillTrial::PercentOf(10000,
                                         [&] {
                                             t.skill.isReady = false;
                                             t.AttackUnit(t.goblin);
                                             return t.skill.isReady;
                                         }),
                  t.numbers[1], kRandomTolerance}};
     }},
    {4, 3, "DamageForEachAndMost",
     [](const SkillCase& testCase) -> Measurements {
         SkillTrial t(testCase);
         const float before = t.hero.maxDamage, each = t.numbers[0] + t.numbers[1] / 100 * t.hero.maxHealth;
         t.Kill(t.SpawnGoblin({-1, 0.3f}, 1));
         const float one = t.hero.maxDamage - before;
         for (int i = 0; i < 30; ++i) t.Kill(t.SpawnGoblin({-1, 0.3f}, 1));
         return {{"for one", one, each}, {"most", t.hero.maxDamage - before, each * t.numbers[2]}};
     }},
    // ---- Ottoline
    {5, 0, "Damage", MeasureSkillDamage<PlusAttack>},
    {5, 1, "Damage", MeasureSkillDamage<PlusResistance>},
    {5, 1, "DamageForEachAndMost",
     [](const SkillCase& testCase) -> Measurements {
         SkillTrial t(testCase);
         const float before = t.hero.maxRangedDamage;
         t.SpawnGoblin({-0.9f, 0.1f}, 1);
         t.PlaySkill();
         t.RunWithoutAttacks(2);
         const float one = t.hero.maxRangedDamage - before;
         for (int i = 0; i < 30; ++i) t.skill.As<StackSkill>()->AddStack();
         return {{"for one", one, t.numbers[2]}, {"most", t.hero.maxRangedDamage - before, t.numbers[2] * t.numbers[3]}};
     }},
    {5, 2, "DamageAndTime",
     [](const SkillCase& testCase) -> Measurements {
         enum Death { IN_TIME, TOO_LATE, BY_THE_FIRST_HIT };
         std::array<float, 3> hurt{};
         TextNumbers n;
         for (const Death death : {IN_TIME, TOO_LATE, BY_THE_FIRST_HIT}) {
             SkillTrial t(testCase);
             n = t.numbers;
             BaseEnemy& other = t.SpawnGoblin({-1, 0.1f});
             if (death != BY_THE_FIRST_HIT) TestBattlefield::DealDamage(t.goblin, 1, AttackType::AOE, &t.hero);
             t.RunWithoutAttacks(n[3] + (death == TOO_LATE ? 0.1f : -0.1f));
             const float before = other.health;
             TestBattlefield::DealDamage(t.goblin, 1e9f, AttackType::AOE, death == BY_THE_FIRST_HIT ? &t.hero : nullptr);
             t.RunWithoutAttacks(0.5f);
             hurt[death] = before - other.health;
         }
         return {{"damage", hurt[IN_TIME], n[0]}, {"too late", hurt[TOO_LATE], 0}, {"by the first hit", hurt[BY_THE_FIRST_HIT], n[0]}};
     }},
    {5, 3, "TimeSlownessAndFire",
     [](const SkillCase& testCase) -> Measurements {
         SkillTrial t(testCase);
         const auto hitSlows = [&] {
             t.goblin.RemoveAllEffects();
             TestBattlefield::DealDamage(t.goblin, 1, AttackType::MELEE, &t.hero);
             return t.MoveSpeedLoss(t.goblin);
         };
         t.Kill(t.SpawnGoblin({-1, 0.3f}, 1));
         const float moveSpeedLoss = hitSlows();
         const float seconds = t.MeasureDuration([&] { return hitSlows() > 1; });
         const float chance = t.numbers[2] + t.numbers[3] * t.hero.resistance / t.numbers[4];
         const float share = SkillTrial::PercentOf(4000, [&] {
             t.goblin.RemoveAllEffects();
             TestBattlefield::DealDamage(t.goblin, 1, AttackType::AOE, &t.hero);
             return !t.goblin.myEffects.empty();
         });
         for (int i = 0; i < 1000 && t.goblin.myEffects.empty(); ++i) TestBattlefield::DealDamage(t.goblin, 1, AttackType::AOE, &t.hero);
         int flames = 0;
         for (float i = 0, health = t.goblin.health; i < 60 * 9; ++i) {
             t.RunWithoutAttacks();
             flames += std::exchange(health, t.goblin.health) > t.goblin.health;
         }
         return {{"slower", moveSpeedLoss, t.numbers[1]},
                 {"seconds", seconds, t.numbers[0], 0.03f},
                 {"chance", share, std::min(chance, 100.0f), kRandomTolerance},
                 {"seconds of fire", float(flames), t.numbers[5]}};
     }},
    // ---- Humphrey
    {6, 0, "ArmourTimeAndWait",
     [](const SkillCase& testCase) -> Measurements {
         SkillTrial t(testCase);
         t.PlaySkill();
         const float armour = t.MaxDuring(1.5f, [&] { return t.hero.armor - t.hero.armor.Base(); });
         const float resistance = t.hero.resistance - t.hero.resistance.Base();
         t.Kill(t.SpawnGoblin({-1, 0.3f}, 1));
         const float saved = t.SavedCooldown();
         Afflict::Stun(t.hero, 1);
         const bool isStunned = t.hero.IsStunned();
         const float seconds = t.MeasureDuration([&] { return t.hero.armor > t.hero.armor.Base(); });
         return {{"armour", armour, t.numbers[0]},
                 {"resistance", resistance, t.numbers[0]},
                 {"nothing sticks", float(isStunned), 0},
                 {"seconds", seconds + 1.5f, t.numbers[3], 0.2f},
                 {"seconds saved", saved, t.numbers[7]}};
     }},
    {6, 1, "NumberAndStun",
     [](const SkillCase& testCase) -> Measurements {
         SkillTrial t(testCase);
         int recorder = 0;
         for (; recorder < 30 && !t.skill.CanPlay(); ++recorder) t.hero.Attack();
         t.PlaySkill();
         return {{"hits", float(recorder), t.numbers[0]}, {"stun", t.MeasureDuration([&] { return t.goblin.IsStunned(); }), t.numbers[3], 0.05f}};
     }},
    {6, 2, "ForEachAndMost",
     [](const SkillCase& testCase) -> Measurements {
         SkillTrial t(testCase);
         const float lifeStealBefore = t.hero.lifeSteal;
         t.Kill(t.SpawnGoblin({-1, 0.3f}, 1));
         const float intervalCut = t.AttackIntervalCut(), lifeStealGain = 100 * (t.hero.lifeSteal - lifeStealBefore);
         for (int i = 0; i < 30; ++i) t.Kill(t.SpawnGoblin({-1, 0.3f}, 1));
         return {{"speed", intervalCut, t.numbers[1]},
                 {"life steal", lifeStealGain, t.numbers[1]},
                 {"most life steal", 100 * (t.hero.lifeSteal - lifeStealBefore), t.numbers[1] * t.numbers[2]}};
     }},
    {6, 3, "Chance",
     [](const SkillCase& testCase) -> Measurements {
         SkillTrial t(testCase);
         return {{"chance", SkillTrial::PercentOf(1000,
                                         [&] {
                                             TestBattlefield::DealDamage(t.hero, 1e9f);
                                             t.hero.remainingReviveTime = 100;
                                             t.RunSeconds(4.6f);
                                             const bool isUp = !t.hero.isDead;
                                             t.hero.Revive();
                                             return isUp;
                                         }),
                  t.numbers[1], 0.4f}};
     }},
    // ---- Rory
    {7, 0, "Damage",
     MeasureSkillDamage<[](const TextNumbers& n, const SkillTrial& t) { return PlusAttack(n, t) + n[3] * t.goblin.maxHealth / 100; }>},
    {7, 0, "DamageAsFullTiger",
     [](const SkillCase& testCase) -> Measurements {
         SkillTrial t(testCase);
         t.hero.As<Rory>()->isPoweredUp = true;
         const float before = t.goblin.health;
         t.PlaySkill();
         t.RunWithoutAttacks(9);
         return {{"damage", before - t.goblin.health,
                  t.numbers[8] + t.numbers[1] / 100 * t.AttackDamage() + t.numbers[2] * t.goblin.maxHealth / 100}};
     }},
    {7, 1, "Damage", MeasureSkillDamage<[](const TextNumbers& n, const SkillTrial&) { return n[6]; }>},
    {7, 1, "ArmourAndStun",
     [](const SkillCase& testCase) -> Measurements {
         Measurements all;
         for (const bool isTiger : {false, true}) {
             SkillTrial t(testCase);
             t.hero.As<Rory>()->isPoweredUp = isTiger;
             t.goblin.armor = t.goblin.resistance = 100;
             t.PlaySkill();
             float armorLoss = 0;
             const float stun = t.MeasureDuration([&] {
                 armorLoss = std::max(armorLoss, 100 - t.goblin.armor);
                 return t.goblin.IsStunned();
             });
             all.push_back({"armour", armorLoss, t.numbers[isTiger ? 8 : 0]});
             all.push_back({"stun", stun, t.numbers[isTiger ? 2 : 3], 0.05f});
         }
         return all;
     }},
    {7, 2, "ForEach",
     [](const SkillCase& testCase) -> Measurements {
         SkillTrial t(testCase);
         Measurements all;
         t.SpawnGoblin({-0.9f, 0.2f}), t.SpawnGoblin({-0.9f, -0.2f});
         const float plain = t.hero.maxDamage.Base();
         for (const bool isTiger : {false, true}) {
             t.hero.As<Rory>()->isPoweredUp = isTiger;
             t.RunWithoutAttacks(0.5f);
             all.push_back({"damage", t.hero.maxDamage - plain, 3 * t.numbers[isTiger ? 8 : 0]});
             all.push_back({"chance", t.hero.critChance, std::trunc(3 * t.numbers[isTiger ? 5 : 1] + 0.001f)});
         }
         return all;
     }},
    {7, 3, "NumberSpeedAndTime",
     [](const SkillCase& testCase) -> Measurements {
         SkillTrial t(testCase);
         int beaten = 0;
         for (; beaten < 40 && !t.skill.CanPlay(); ++beaten) t.Kill(t.SpawnGoblin({-1, 0.3f}, 1)), t.RunWithoutAttacks(0.3f);
         t.PlaySkill();
         const float attackSpeedGain = t.AttackSpeedGain(), moveSpeedGain = 100 * (t.hero.moveSpeed / t.hero.moveSpeed.Base() - 1);
         return {{"beaten", float(beaten), t.numbers[9]},
                 {"faster blows", attackSpeedGain, t.numbers[1]},
                 {"faster feet", moveSpeedGain, t.numbers[1]},
                 {"seconds", t.MeasureDuration([&] { return t.hero.As<Rory>()->isPoweredUp; }), t.numbers[3]}};
     }},
    // ---- Nimbus
    {8, 0, "Damage", MeasureSkillDamage<PlusResistance>},
    {8, 0, "SlownessAndWait",
     [](const SkillCase& testCase) -> Measurements {
         SkillTrial t(testCase);
         t.SpawnGoblin({-0.9f, 0.2f});
         t.PlaySkill();
         Measurements all = MeasureSlow(t, t.numbers[2], t.numbers[3]);
         all.push_back({"seconds saved by two", t.SavedCooldown(), 2 * t.numbers[4], 0.05f});
         return all;
     }},
    {8, 1, "DamageAndCriticalHits",
     [](const SkillCase& testCase) -> Measurements {
         float damage = 0, chance = 0;
         {
             SkillTrial t(WithoutSkill(testCase));
             damage = t.hero.maxRangedDamage, chance = float(t.hero.maxCritChance);
         }
         SkillTrial t(testCase);
         const float expected = t.hero.resistance / t.numbers[0] * t.numbers[1];
         return {{"damage", t.hero.maxRangedDamage - damage, expected},
                 {"chance", float(t.hero.maxCritChance) - chance, t.hero.maxRangedDamage / t.numbers[2] * t.numbers[3], 0.5f}};
     }},
    {8, 2, "HealthStrengthAndTime",
     [](const SkillCase& testCase) -> Measurements {
         SkillTrial t(testCase);
         const float before = t.hero.maxRangedDamage;
         TestBattlefield::DealDamage(t.hero, 1e9f);
         const float left = t.hero.health, stronger = 100 * (t.hero.maxRangedDamage / before - 1);
         return {{"health", left, t.numbers[0]},
                 {"stronger", stronger, t.numbers[2]},
                 {"seconds", t.MeasureDuration([&] { return t.hero.maxRangedDamage > before; }), t.numbers[1], 0.03f}};
     }},
    {8, 3, "ChanceAndDamage",
     [](const SkillCase& testCase) -> Measurements {
         SkillTrial t(testCase);
         const float chance = t.numbers[0] + t.numbers[1] * t.hero.maxRangedDamage / t.numbers[2];
         const float share = SkillTrial::PercentOf(10000, [&] {
             t.skill.isReady = false;
             t.hero.onHeroBeginAttack.Raise();
             return t.skill.isReady;
         });
         const float before = t.goblin.health;
         t.PlaySkill();
         t.RunWithoutAttacks(2);
         return {{"chance", share, chance, kRandomTolerance},
                 {"damage", before - t.goblin.health, t.hero.maxRangedDamage + t.numbers[3] / 100 * t.goblin.maxHealth}};
     }},
    // ---- Celandine
    {9, 0, "TimeStrengthAndThirst",
     [](const SkillCase& testCase) -> Measurements {
         SkillTrial t(testCase);
         const float lifeStealBefore = t.hero.lifeSteal;
         t.PlaySkill();
         const float damageGain = t.MaxDuring(1.2f, [&] { return 100 * (t.hero.maxRangedDamage / t.hero.maxRangedDamage.Base() - 1); });
         const float lifeStealGain = 100 * (t.hero.lifeSteal - lifeStealBefore);
         TestBattlefield::DealDamage(t.hero, 1e9f);
         return {{"harder", damageGain, t.numbers[1]},
                 {"life steal", lifeStealGain, t.numbers[2]},
                 {"cannot fall", float(t.hero.isDead), 0},
                 {"seconds", t.MeasureDuration([&] { return t.hero.isImmortal; }) + 1.2f, t.numbers[0], 0.3f}};
     }},
    {9, 1, "Healing",
     [](const SkillCase& testCase) -> Measurements {
         SkillTrial t(testCase);
         t.hero.SetHealth(1);
         t.PlaySkill();
         t.RunWithoutAttacks(2);
         return {{"healing", t.hero.health - 1, t.numbers[0] + t.numbers[1] / 100 * t.hero.maxHealth}};
     }},
    {9, 2, "CriticalHits",
     [](const SkillCase& testCase) -> Measurements {
         SkillTrial t(testCase);
         const BaseHero& ally = t.SpawnHero(0, {0.8f, 0});
         t.RunWithoutAttacks(1);
         return {{"chance", ally.critChance - ally.critChance.Base(), t.numbers[0]}};
     }},
    {9, 3, "Damage", MeasureSkillDamage<FirstNumber>},
    {9, 3, "SlownessStunAndWait",
     [](const SkillCase& testCase) -> Measurements {
         SkillTrial t(testCase);
         const float expected = t.numbers[1] + t.numbers[2] * t.hero.maxHealth / t.numbers[3];
         t.hero.isPlayerControlled = true;
         t.hero.skillModule.charges.Reset({100, 1, 0});
         t.hero.skillModule.charges.Spend();
         const double now = World::Get().clock.now;
         t.PlaySkill();
         Measurements all;
         if (expected > 100) all = {{"stun", t.MeasureDuration([&] { return t.goblin.IsStunned(); }), t.numbers[5], 0.05f}};
         else all = MeasureSlow(t, expected, t.numbers[4]);
         const auto elapsed = float(World::Get().clock.now - now);
         all.push_back({"seconds closer", 100 - elapsed - t.hero.skillModule.charges.SecondsLeft(), t.numbers[6], 0.05f});
         return all;
     }},
    // ---- Sable
    {10, 0, "Damage", MeasureSkillDamage<[](const TextNumbers& n, const SkillTrial& t) { return n[0] + n[1] / 100 * t.goblin.maxHealth; }>},
    {10, 0, "ShadowAndHealth",
     [](const SkillCase& testCase) -> Measurements {
         SkillTrial t(testCase);
         const float before = t.hero.maxHealth;
         t.PlaySkill();
         t.RunWithoutAttacks(1);
         const float less = 10 * (10 - t.MeasureDamage(t.hero, 10));
         t.Kill(t.SpawnGoblin({-1, 0.3f}, 1));
         const float more = t.hero.maxHealth - before;
         const float seconds = t.MeasureDuration([&] {
             t.hero.SetHealth(t.hero.maxHealth);
             return t.MeasureDamage(t.hero, 10) < 9.9f;
         });
         return {{"less damage", less, t.numbers[3]}, {"health", more, t.numbers[4]}, {"seconds", seconds + 1, t.numbers[2], 0.1f}};
     }},
    {10, 1, "NumberDamageAndOpenness",
     [](const SkillCase& testCase) -> Measurements {
         SkillTrial t(testCase);
         int attacks = 1;
         for (; attacks < 30 && !t.skill.CanPlay(); ++attacks) t.hero.onHeroBeginAttack.Raise();
         const float expected = t.numbers[1] + t.numbers[4] / 100 * t.hero.maxHealth;
         const DamageRecorder recorder;
         t.PlaySkill();
         t.RunWithoutAttacks(0.9f);
         const float hardest = recorder.MaxDamage(), more = t.MeasureDamage(t.goblin) - 100;
         const float seconds = t.MeasureDuration([&] { return t.MeasureDamage(t.goblin) > 100.5f; });
         return {{"number", float(attacks), t.numbers[0]},
                 {"damage", hardest, expected * (1 + t.numbers[3] / 100)},
                 {"more damage", more, t.numbers[3]},
                 {"seconds", seconds + 0.5f, t.numbers[2], 0.15f}};
     }},
    {10, 2, "Damage", MeasureSkillDamage<[](const TextNumbers& n, const SkillTrial& t) { return n[1] / 100 * t.AttackDamage(); }>},
    {10, 2, "Chance",
     [](const SkillCase& testCase) -> Measurements {
         SkillTrial t(testCase);
         return {{"chance", SkillTrial::PercentOf(2000,
                                         [&] {
                                             t.hero.SetHealth(t.hero.maxHealth);
                                             TestBattlefield::DealDamage(t.hero, 1, AttackType::MELEE);
                                             if (t.hero.health < t.hero.maxHealth) return false;
                                             t.RunWithoutAttacks(2);
                                             return true;
                                         }),
                  t.numbers[0], 0.35f}};
     }},
    {10, 3, "ForEachAndMost",
     [](const SkillCase& testCase) -> Measurements {
         SkillTrial t(testCase);
         auto& stacks = *t.skill.As<StackSkill>();
         stacks.AddStack();
         const float intervalCut = t.AttackIntervalCut();
         for (int i = 0; i < 30; ++i) stacks.AddStack();
         return {{"speed", intervalCut, t.numbers[1]},
                 {"most speed", t.AttackIntervalCut(), t.numbers[1] * t.numbers[2]},
                 {"most chance", t.hero.critChance, std::trunc(t.numbers[0] * t.numbers[2] + 0.001f)}};
     }},
    // ---- Garrick
    {11, 0, "WolfAndCalm",
     [](const SkillCase& testCase) -> Measurements {
         SkillTrial t(testCase);
         const auto damageGain = [&] { return 100 * (t.hero.maxDamage / t.hero.maxDamage.Base() - 1); };
         const auto moveSpeedGain = [&] { return 100 * (t.hero.moveSpeed / t.hero.moveSpeed.Base() - 1); };
         t.PlaySkill();
         for (int i = 0; i < 300 && damageGain() < 1; ++i) t.RunWithoutAttacks();
         const float firstDamageGain = damageGain(), attackSpeedGain = t.AttackSpeedGain(), firstMoveSpeedGain = moveSpeedGain(), before = t.goblin.health;
         t.AttackUnit(t.goblin);
         const float damageDealt = before - t.goblin.health, seconds = t.MeasureDuration([&] { return damageGain() > firstDamageGain - 1; });
         return {{"damage", firstDamageGain, t.numbers[0]},
                 {"faster blows", attackSpeedGain, t.numbers[1]},
                 {"faster feet", firstMoveSpeedGain, t.numbers[3]},
                 {"bite", damageDealt, t.numbers[4] / 100 * t.goblin.maxHealth},
                 {"seconds", seconds, t.numbers[2]},
                 {"damage when calm", damageGain(), t.numbers[0] * (1 - t.numbers[5] / 100)}};
     }},
    {11, 1, "Damage",
     MeasureSkillDamage<[](const TextNumbers& n, const SkillTrial& t) {
         return (n[0] + n[1] / n[2] * t.hero.maxHealth) / 100 * t.AttackDamage();
     }>},
    {11, 2, "Cubs",
     [](const SkillCase& testCase) -> Measurements {
         SkillTrial t(testCase);
         t.goblin.ReturnToPool();
         t.hero.isReadyToAttack = true;
         t.RunSeconds(70);
         const auto cubs = t.FindLiving<WolfcubHero>();
         if (cubs.empty()) return {{"cubs", 0, t.numbers[0]}};
         return {{"cubs", float(cubs.size()), t.numbers[0]},
                 {"their health", cubs[0]->maxHealth, t.numbers[1] / 100 * t.hero.maxHealth},
                 {"their damage", cubs[0]->maxDamage, t.numbers[1] / 100 * t.hero.maxDamage},
                 {"poison", 100 * cubs[0]->poisonChance, t.numbers[2]}};
     }},
    {11, 3, "Damage", MeasureSkillDamage<PlusHealth>},
    {11, 3, "StunAndFury",
     [](const SkillCase& testCase) -> Measurements {
         SkillTrial t(testCase);
         const float critDamageBefore = t.hero.critDamage, lifeStealBefore = t.hero.lifeSteal;
         t.PlaySkill();
         const float stun = t.MeasureDuration([&] { return t.goblin.IsStunned(); });
         const float critDamageGain = t.hero.critDamage - critDamageBefore, lifeStealGain = 100 * (t.hero.lifeSteal - lifeStealBefore);
         const float seconds = t.MeasureDuration([&] { return t.hero.critDamage > critDamageBefore; });
         return {{"stun", stun, t.numbers[2], 0.05f},
                 {"critical hits", critDamageGain, t.numbers[3]},
                 {"life steal", lifeStealGain, t.numbers[4]},
                 {"seconds", stun + seconds, t.numbers[5], 0.03f}};
     }},
    // ---- Tavish
    {12, 0, "Damage", MeasureSkillDamage<PlusAttack>},
    {12, 0, "SlownessAndWait",
     [](const SkillCase& testCase) -> Measurements {
         SkillTrial t(testCase);
         t.SpawnGoblin({-0.9f, 0.2f}, 1);
         t.PlaySkill();
         Measurements all = MeasureSlow(t, t.numbers[2], t.numbers[3]);
         all.push_back({"seconds saved by one", t.SavedCooldown(), t.numbers[4], 0.05f});
         return all;
     }},
    {12, 1, "SpeedThirstAndTroop",
     [](const SkillCase& testCase) -> Measurements {
         SkillTrial t(testCase);
         const float lifeStealBefore = t.hero.lifeSteal;
         t.hero.onHeroBeginAttack.Raise();
         const float intervalCut = 100 * (t.hero.attackInterval.Base() - t.hero.attackInterval), lifeStealGain = 100 * (t.hero.lifeSteal - lifeStealBefore);
         int attacks = 1;
         for (; attacks < 40 && !t.skill.CanPlay(); ++attacks) t.hero.onHeroBeginAttack.Raise();
         t.PlaySkill();
         t.RunWithoutAttacks(0.1f);
         const auto troop = t.FindLiving<DragoonSoul>();
         const float dodged = SkillTrial::PercentOf(4000, [&] {
             t.hero.SetHealth(t.hero.maxHealth);
             TestBattlefield::DealDamage(t.hero, 1, AttackType::MELEE);
             return t.hero.health == t.hero.maxHealth;
         });
         return {{"speed", intervalCut, t.numbers[0]},
                 {"life steal", lifeStealGain, t.numbers[1]},
                 {"attacks", float(attacks), t.numbers[2]},
                 {"troop", float(troop.size()), t.numbers[4]},
                 {"dodged", dodged, t.numbers[3], kRandomTolerance},
                 {"seconds", t.MeasureDuration([&] { return t.hero.As<Tavish>()->isEnraged; }) + 0.1f, t.numbers[5], 0.03f}};
     }},
    {12, 2, "ForNearAndFallen",
     [](const SkillCase& testCase) -> Measurements {
         SkillTrial t(testCase);
         Battle::Current().setup.heroes = {12, 0, 3};
         t.SpawnHero(0, {0.8f, 0}), t.SpawnHero(3, {0.8f, 0.3f});
         t.RunWithoutAttacks(0.6f);
         const float stronger = 100 * (t.hero.maxDamage / t.hero.maxDamage.Base() - 1);
         TestBattlefield::DealDamage(*HeroSpawner::FindActiveHero(0), 1e9f);
         TestBattlefield::DealDamage(*HeroSpawner::FindActiveHero(3), 1e9f);
         t.RunWithoutAttacks(3);
         const float before = t.goblin.health;
         t.AttackUnit(t.goblin);
         return {{"stronger", stronger, 2 * t.numbers[0]},
                 {"damage for two", before - t.goblin.health, 2 * (t.numbers[1] + t.numbers[2] / 100 * t.goblin.maxHealth)}};
     }},
    {12, 3, "Damage", MeasureSkillDamage<[](const TextNumbers& n, const SkillTrial& t) { return n[3] / 100 * t.AttackDamage(); }>},
    {12, 3, "Chance",
     [](const SkillCase& testCase) -> Measurements {
         SkillTrial t(testCase);
         return {{"chance", SkillTrial::PercentOf(10000, [&] { return t.skill.CanPlay(); }),
                  t.numbers[0] + t.numbers[1] * t.hero.maxAttackRange / t.numbers[2], kRandomTolerance}};
     }},
    // ---- Isolde
    {13, 0, "Storm",
     [](const SkillCase& testCase) -> Measurements {
         SkillTrial t(testCase);
         const float expected = t.numbers[1] + t.numbers[2] / 100 * t.AttackDamage();
         const DamageRecorder recorder;
         t.PlaySkill();
         t.RunWithoutAttacks(9);
         return {{"cuts", float(recorder.Count(expected)), t.numbers[4]},
                 {"feathers hurt", float(recorder.Count(t.numbers[0]) > 0), 1}};
     }},
    {13, 1, "FeathersAndSpeed",
     [](const SkillCase& testCase) -> Measurements {
         SkillTrial t(testCase);
         t.hero.critChance = 0;
         // goblins all around, so that each small feather hits one
         std::vector<BaseEnemy*> ring;
         for (int i = 0; i < 36; ++i) {
             const float turn = float(i) * std::numbers::pi_v<float> / 18;
             ring.push_back(&t.SpawnGoblin(Vec2(t.goblin.Position()) + Vec2{std::sin(turn), std::cos(turn)} * 0.9f));
         }
         Isolde& isolde = *t.hero.As<Isolde>();
         t.RunWithoutAttacks(0.1f);
         const DamageRecorder recorder;
         isolde.onThrowBlade.Raise();
         for (int i = 0; i < 4; ++i)
             isolde.onBladeHit.Raise({1, DamageType::PHYSICS, AttackType::RANGED, &isolde, &t.goblin});
         int feathers = 0;
         std::vector<PiercingBullet*> flying;
         t.program.world.Root().GetAll(flying);
         for (const PiercingBullet* one : flying) feathers += one->IsActive();
         t.RunWithoutAttacks(1);
         return {{"feathers", float(feathers), t.numbers[0] * t.numbers[1]},
                 {"damage", recorder.MaxDamage(), t.numbers[2] / 100 * t.AttackDamage()},
                 {"attacks a second", std::max(1 / t.hero.attackInterval, t.numbers[3]), t.numbers[3]}};
     }},
    {13, 2, "NumberAndDamage",
     [](const SkillCase& testCase) -> Measurements {
         SkillTrial t(testCase);
         const float before = t.goblin.health;
         int marks = 0;
         for (; marks < 30 && t.goblin.health == before; ++marks)
             t.hero.As<Isolde>()->onAddDeathMarkEffect.Raise({0, DamageType::PHYSICS, AttackType::RANGED, &t.hero, &t.goblin});
         return {{"marks", float(marks), t.numbers[0]}, {"damage", before - t.goblin.health, t.numbers[1] / 100 * t.AttackDamage()}};
     }},
};

class SkillPromises : public testing::TestWithParam<size_t> {};

void CheckPromise(const Promise& promise, const SkillCase& testCase) {
    for (const Measurement& one : promise.measure(testCase))
        one.ExpectMatch("hero " + std::to_string(testCase.hero) + ", skill " + std::to_string(testCase.skill) +
                        ", level " + std::to_string(testCase.level));
}

}  // namespace

TEST_P(SkillPromises, AreKept) {
    const Promise& promise = kPromises[GetParam()];
    for (int level = 1; level <= 5; ++level) CheckPromise(promise, {promise.hero, promise.skill, level});
}
INSTANTIATE_TEST_SUITE_P(Promises, SkillPromises, testing::Range(size_t(0), std::size(kPromises)), [](const auto& one) {
    const Promise& promise = kPromises[one.param];
    return "Hero" + std::to_string(promise.hero) + "Skill" + std::to_string(promise.skill) + promise.name;
});

TEST(RandomPromises, OfSkillsAreKeptByHeroesOfAllKinds) {
    RunRandomSeeds(20, [](unsigned seed) {
        std::mt19937 random(seed);
        const Promise& promise = kPromises[random() % std::size(kPromises)];
        CheckPromise(promise, {promise.hero, promise.skill, 1 + int(random() % 5), seed});
    });
}
