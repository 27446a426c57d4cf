#include "../random_walk.h"
#include "base/chance.h"
#include "battle/heroes/garrick.h"
#include "battle/heroes/isolde.h"
#include "battle/heroes/percy.h"
#include "battle/heroes/rory.h"
#include "battle/heroes/stack_skill.h"
#include "battle/heroes/tavish.h"
#include "battle/heroes/wolfcub_hero.h"
#include "battle/missiles/cutting_bullet.h"
#include "battle/statuses/afflict.h"
#include "battle/towers/soldiers/dragoon_soul.h"
#include "blows.h"
#include "findings.h"
#include "grown_hero.h"
#include "hero_fixture.h"

// Nearly each number in the text of a hero's skill, measured in a fight: at each of its levels, and for heroes as
// players may have made them.
namespace {

using Told = std::vector<float>;  // the numbers in the skill's text, from {0} on

struct Lesson {
    int hero, skill, level;
    unsigned seed = 0;  // 0: a hero without anything else
};

// He stands before a goblin, has learnt this skill alone, and does only what he is told.
struct Trial : HeroField {
    BaseHero& hero;
    BaseHeroSkill& skill;
    Told n;
    BaseEnemy& goblin;

    explicit Trial(const Lesson& lesson)
        : hero(Teach(lesson)),
          skill(*hero.skillModule.GetSkill(lesson.skill)),
          n(Read(skill, lesson.level)),
          goblin(Goblin({-0.7f, 0}, 1e5f)) {
        hero.critChance = 0, hero.critDamage = 0;
        hero.minDamage = hero.maxDamage.Base();
        hero.minRangedDamage = hero.maxRangedDamage.Base();
        for (int i = 0; i < 300 && !hero.isClose; ++i) Wait();
        EXPECT_TRUE(hero.isClose);
        Wait(2);
        hero.SetHealth(hero.maxHealth);
    }

    void Wait(float seconds = kFrame) {
        for (int frames = int(std::lround(seconds / kFrame)); frames > 0; --frames) Pass(kFrame), hero.HoldAttack();
    }
    void Play() {
        m_begun = World::Get().clock.now;
        if (&skill == hero.skillModule.GetSkillCurrent()) {
            hero.isCommanded = true;
            hero.PlaySkillActive(goblin.Position(), {});
        } else {
            skill.PlaySkill();
        }
    }
    // How long it holds, once it has begun.
    float Lasts(const std::function<bool()>& holds) {
        constexpr int kMost = 60 * 15;
        int frames = 0;
        for (int left = kMost; left > 0 && !holds(); --left) Wait();
        for (; frames < kMost && holds(); ++frames) Wait();
        return float(frames) * kFrame;
    }
    // The largest that it becomes while he does what he has begun.
    float Most(float seconds, const std::function<float()>& value) {
        float most = value();
        for (int frames = int(seconds / kFrame); frames > 0; --frames) Wait(), most = std::max(most, value());
        return most;
    }
    float Attack() const { return std::max<float>(hero.maxDamage, hero.maxRangedDamage); }
    float Faster() const { return 100 * (hero.attackSpeed.Base() / hero.attackSpeed - 1); }  // percent
    // Percent of the time between two blows that is saved: what gives the more with each step counts so.
    float Sooner() const { return 100 * (1 - hero.attackSpeed / hero.attackSpeed.Base()); }
    float Slower(const BaseUnit& unit) const { return 100 * (1 - unit.moveSpeed / unit.moveSpeed.Base()); }
    // Percent of the times in which something happens.
    static float Share(int times, const std::function<bool()>& happens) {
        int count = 0;
        for (int i = 0; i < times; ++i) count += happens();
        return 100 * float(count) / float(times);
    }
    void BlowAt(BaseUnit& victim) { hero.onAttack.Raise({0, DamageType::PHYSICS, AttackType::MELEE, &hero, &victim}); }
    float Takes(BaseUnit& victim, float damage = 100) {
        const float before = victim.health;
        Hit(victim, damage);
        return before - victim.health;
    }
    void Kill(BaseUnit& victim) { Hit(victim, 1e9f, AttackType::AOE, &hero); }
    // What is saved of the wait for the player's skill, beyond the time that has gone by.
    float Saved() const {
        const auto gone = float(World::Get().clock.now - m_begun);
        return skill.allLevels->cooldown - gone - hero.skillModule.charges.SecondsLeft();
    }
    template<class T>
    std::vector<T*> Living() {
        std::vector<T*> all;
        program.world.Root().GetAll(all);
        std::erase_if(all, [](const T* one) { return !one->IsActive() || one->isDead; });
        return all;
    }

private:
    static constexpr float kFrame = 1 / 60.0f;
    double m_begun = 0;
    BaseHero& Teach(const Lesson& lesson) {
        Chance::Seed(lesson.seed + 1);
        if (std::mt19937 chance(lesson.seed); lesson.seed > 0) GrowUp(lesson.hero, chance);
        for (int i = 0; i < 4; ++i)
            Profile<Progress>().GetHeroItem(lesson.hero)->GetSkill(i)->level = i == lesson.skill ? lesson.level : 0;
        return Hero(lesson.hero);
    }
    static Told Read(const BaseHeroSkill& skill, int level) {
        Told numbers;
        for (int place = 0; place <= 10; ++place)
            numbers.push_back(std::strtof(skill.allLevels->GetDetails(place, level).c_str(), nullptr));
        return numbers;
    }
};

// How much slower he makes the goblin, and for how long.
Findings Slowness(Trial& t, float percent, float seconds) {
    float most = 0;
    const float lasted = t.Lasts([&] {
        const float now = t.Slower(t.goblin);
        most = std::max(most, now);
        return now > 1;
    });
    return {{"slower", most, percent}, {"seconds", lasted, seconds, 0.05f}};
}

Lesson Unlearnt(Lesson lesson) {
    lesson.level = 0;
    return lesson;
}

struct Promise {
    int hero, skill;
    const char* about;
    Findings (*measure)(const Lesson& lesson);
};

// What it takes from one enemy without armour.
template<float (*Expected)(const Told& n, const Trial& t)>
Findings Damage(const Lesson& lesson) {
    Trial t(lesson);
    const float told = Expected(t.n, t), before = t.goblin.health;
    t.Play();
    t.Wait(9);
    return {{"damage", before - t.goblin.health, told}};
}
float Plain(const Told& n, const Trial&) { return n[0]; }
float PlusAttack(const Told& n, const Trial& t) { return n[0] + n[1] / 100 * t.Attack(); }
float PlusResistance(const Told& n, const Trial& t) { return n[0] + n[1] / 100 * t.hero.resistance; }
float PlusHealth(const Told& n, const Trial& t) { return n[0] + n[1] / 100 * t.hero.maxHealth; }

constexpr float kByChance = 0.2f;  // so far may luck be from its mean

const Promise kPromises[] = {
    // ---- Bram
    {0, 0, "Damage", Damage<PlusAttack>},
    {0, 0, "StunAndWait",
     [](const Lesson& lesson) -> Findings {
         Trial t(lesson);
         t.Goblin({-0.9f, 0.2f});
         t.Play();
         constexpr float kBreath = 8, kUntilLanding = 0.4f;  // he waits for at least so long from then on
         const float least = std::max(t.skill.allLevels->cooldown - kUntilLanding - kBreath, 0.0f);
         const float stun = t.Lasts([&] { return t.goblin.IsStun(); });
         return {{"stun", stun, t.n[3], 0.05f}, {"seconds saved by two", t.Saved(), std::min(2 * t.n[4], least), 0.05f}};
     }},
    {0, 1, "Damage",
     [](const Lesson& lesson) -> Findings {
         Trial t(lesson);
         BaseEnemy& other = t.Goblin({-1, 0.1f});
         t.Wait(0.1f);
         const float before = other.health;
         t.BlowAt(t.goblin);
         return {{"damage beside", before - other.health, t.n[0]}};
     }},
    {0, 2, "ChanceAndHealing",
     [](const Lesson& lesson) -> Findings {
         Trial t(lesson);
         float healed = 0;
         const float share = Trial::Share(20000, [&] {
             t.hero.SetHealth(t.hero.maxHealth / 2);
             t.BlowAt(t.goblin);
             if (!t.goblin.isDead) return false;
             healed = t.hero.health - t.hero.maxHealth / 2;
             t.goblin.isDead = false;
             t.goblin.health = t.goblin.maxHealth;
             return true;
         });
         return {{"chance", share, t.n[0], kByChance}, {"healing", healed, t.n[1] / 100 * t.hero.maxHealth / 2}};
     }},
    {0, 3, "SpeedAndTime",
     [](const Lesson& lesson) -> Findings {
         Trial t(lesson);
         t.Play();
         const float faster = t.Most(1.5f, [&] { return t.Faster(); });
         return {{"faster", faster, t.n[0]}, {"seconds", t.Lasts([&] { return t.Faster() > 0.1f; }) + 1.5f, t.n[3], 0.3f}};
     }},
    // ---- Wren
    {2, 0, "Damage", Damage<PlusAttack>},
    {2, 0, "Frost",
     [](const Lesson& lesson) -> Findings {
         Trial t(lesson);
         t.Play();
         return {{"frost", t.Lasts([&] { return t.goblin.IsStun(); }), t.n[2], 0.03f}};
     }},
    {2, 1, "CriticalHits",
     [](const Lesson& lesson) -> Findings {
         const int without = Trial(Unlearnt(lesson)).hero.maxCritChance;
         Trial t(lesson);
         return {{"chance", float(t.hero.maxCritChance - without), std::round(t.n[0]), 0.1f}};
     }},
    {2, 2, "Speed",
     [](const Lesson& lesson) -> Findings {
         const float without = 1 / Trial(Unlearnt(lesson)).hero.maxAttackSpeed;
         Trial t(lesson);
         const HeroStats& base = t.hero.dataModule.strength.base;
         const float steps = std::trunc(t.hero.maxRangedDamage / t.n[2]);
         return {{"faster", 100 * (1 / t.hero.maxAttackSpeed - without) * base.attackSpeed, t.n[0] + steps * t.n[1],
                  lesson.seed ? 0.3f : 0.01f}};  // clothes count, too
     }},
    {2, 3, "Damage", Damage<Plain>},
    {2, 3, "Slowness",
     [](const Lesson& lesson) -> Findings {
         Trial t(lesson);
         t.Play();
         return Slowness(t, t.n[1], t.n[3]);
     }},
    // ---- Percy
    {3, 0, "Images",
     [](const Lesson& lesson) -> Findings {
         Trial t(lesson);
         t.Play();
         t.Wait(1.5f);
         auto images = t.Living<Percy>();
         std::erase_if(images, [](const Percy* one) { return one->IsRealHero(); });
         if (images.empty()) return {{"images", 0, t.n[0]}};
         Percy& image = *images[0];
         return {{"images", float(images.size()), t.n[0]},
                 {"their health", image.maxHealth, t.n[1] / 100 * t.hero.maxHealth},
                 {"their damage", image.maxDamage, t.n[1] / 100 * t.hero.maxDamage},
                 {"seconds", t.Lasts([&] { return !image.isDead; }) + 1.5f, t.n[3], 0.15f}};
     }},
    {3, 1, "Damage", Damage<[](const Told& n, const Trial& t) { return n[1] + n[2] / 100 * t.hero.armor; }>},
    {3, 1, "Chance",
     [](const Lesson& lesson) -> Findings {
         Trial t(lesson);
         return {{"chance", Trial::Share(4000,
                                         [&] {
                                             t.skill.isReady = false;
                                             t.hero.SetHealth(t.hero.maxHealth);
                                             HeroField::Hit(t.hero, 1);
                                             return t.skill.isReady;
                                         }),
                  t.n[0], kByChance}};
     }},
    {3, 2, "LessDamage",
     [](const Lesson& lesson) -> Findings {
         Trial t(lesson);
         const float one = t.Takes(t.hero, 10);
         t.Goblin({-0.9f, 0.2f}), t.Goblin({-0.9f, -0.2f});
         t.Wait(0.5f);
         return {{"before one", 10 * (10 - one), t.n[0] + t.n[1]},
                 {"before three", 10 * (10 - t.Takes(t.hero, 10)), t.n[0] + 3 * t.n[1]}};
     }},
    {3, 3, "Damage", Damage<[](const Told& n, const Trial& t) { return n[1] / 100 * t.hero.armor; }>},
    {3, 3, "NumberStunAndOpenness",
     [](const Lesson& lesson) -> Findings {
         Trial t(lesson);
         int blows = 1;
         for (; blows < 30 && !t.skill.CheckCondition(); ++blows) t.hero.Attack();
         t.Play();
         const float stun = t.Lasts([&] { return t.goblin.IsStun(); });
         const float more = t.Takes(t.goblin) - 100;
         const float open = t.Lasts([&] { return t.Takes(t.goblin) > 101; });
         return {{"number", float(blows), t.n[0]},
                 {"stun", stun, t.n[2], 0.05f},
                 {"more damage", more, t.n[3]},
                 {"seconds", stun + open, t.n[4], 0.03f}};
     }},
    // ---- Mortimer
    {4, 0, "Damage", Damage<[](const Told& n, const Trial&) { return n[1]; }>},
    {4, 0, "TimeSlownessHealingAndWait",
     [](const Lesson& lesson) -> Findings {
         Trial t(lesson);
         t.hero.maxHealth = 1e5f;
         t.hero.SetHealth(1);
         t.Play();
         Findings all = Slowness(t, t.n[2], t.n[0]);
         all.push_back({"healing", t.hero.health - 1, t.n[3] / 100 * t.n[1]});
         all.push_back({"seconds saved", t.Saved(), t.n[4], 0.05f});
         return all;
     }},
    {4, 1, "ChanceTimeAndNumber",
     [](const Lesson& lesson) -> Findings {
         Trial t(lesson);
         const auto raised = [&] { return t.Living<Soldier>(); };
         const float share = Trial::Share(3000, [&] {
             BaseEnemy& one = t.Goblin({-1, 0.5f}, 1);
             one.Announce();
             t.Kill(one);
             one.PushEnemy();
             const auto now = raised();
             for (Soldier* soldier : now) soldier->GetNode().Destroy();
             return !now.empty();
         });
         t.Wait(0.1f);
         size_t most = 0;
         for (int i = 0; i < 200; ++i) {
             BaseEnemy& one = t.Goblin({-1, 0.5f}, 1);
             one.Announce();
             t.Kill(one);
             one.PushEnemy();
             most = std::max(most, raised().size());
         }
         return {{"chance", share, t.n[1], kByChance},
                 {"number", float(most), t.n[6]},
                 {"seconds", t.Lasts([&] { return !raised().empty(); }), t.n[3], 0.05f}};
     }},
    {4, 2, "Damage", Damage<[](const Told& n, const Trial& t) { return n[0] + t.Attack(); }>},
    {4, 2, "Chance",
     [](const Lesson& lesson) -> Findings {
         Trial t(lesson);
         return {{"chance", Trial::Share(10000,
                                         [&] {
                                             t.skill.isReady = false;
                                             t.BlowAt(t.goblin);
                                             return t.skill.isReady;
                                         }),
                  t.n[1], kByChance}};
     }},
    {4, 3, "DamageForEachAndMost",
     [](const Lesson& lesson) -> Findings {
         Trial t(lesson);
         const float before = t.hero.maxDamage, each = t.n[0] + t.n[1] / 100 * t.hero.maxHealth;
         t.Kill(t.Goblin({-1, 0.3f}, 1));
         const float one = t.hero.maxDamage - before;
         for (int i = 0; i < 30; ++i) t.Kill(t.Goblin({-1, 0.3f}, 1));
         return {{"for one", one, each}, {"most", t.hero.maxDamage - before, each * t.n[2]}};
     }},
    // ---- Ottoline
    {5, 0, "Damage", Damage<PlusAttack>},
    {5, 1, "Damage", Damage<PlusResistance>},
    {5, 1, "DamageForEachAndMost",
     [](const Lesson& lesson) -> Findings {
         Trial t(lesson);
         const float before = t.hero.maxRangedDamage;
         t.Goblin({-0.9f, 0.1f}, 1);
         t.Play();
         t.Wait(2);
         const float one = t.hero.maxRangedDamage - before;
         for (int i = 0; i < 30; ++i) t.skill.As<StackSkill>()->AddStack();
         return {{"for one", one, t.n[2]}, {"most", t.hero.maxRangedDamage - before, t.n[2] * t.n[3]}};
     }},
    {5, 2, "DamageAndTime",
     [](const Lesson& lesson) -> Findings {
         std::array<float, 2> hurt{};
         Told n;
         for (const bool isLate : {false, true}) {
             Trial t(lesson);
             n = t.n;
             BaseEnemy& other = t.Goblin({-1, 0.1f});
             HeroField::Hit(t.goblin, 1, AttackType::AOE, &t.hero);
             t.Wait(n[3] + (isLate ? 0.1f : -0.1f));
             const float before = other.health;
             HeroField::Hit(t.goblin, 1e9f);
             t.Wait(0.5f);
             hurt[isLate] = before - other.health;
         }
         return {{"damage", hurt[0], n[0]}, {"too late", hurt[1], 0}};
     }},
    {5, 3, "TimeSlownessAndFire",
     [](const Lesson& lesson) -> Findings {
         Trial t(lesson);
         const auto hitSlows = [&] {
             t.goblin.RemoveAllEffect();
             HeroField::Hit(t.goblin, 1, AttackType::MELEE, &t.hero);
             return t.Slower(t.goblin);
         };
         t.Kill(t.Goblin({-1, 0.3f}, 1));
         const float slower = hitSlows();
         const float seconds = t.Lasts([&] { return hitSlows() > 1; });
         const float chance = t.n[2] + t.n[3] * t.hero.resistance / t.n[4];
         const float share = Trial::Share(4000, [&] {
             t.goblin.RemoveAllEffect();
             HeroField::Hit(t.goblin, 1, AttackType::AOE, &t.hero);
             return !t.goblin.myEffects.empty();
         });
         for (int i = 0; i < 1000 && t.goblin.myEffects.empty(); ++i) HeroField::Hit(t.goblin, 1, AttackType::AOE, &t.hero);
         int flames = 0;
         for (float i = 0, health = t.goblin.health; i < 60 * 9; ++i) {
             t.Wait();
             flames += std::exchange(health, t.goblin.health) > t.goblin.health;
         }
         return {{"slower", slower, t.n[1]},
                 {"seconds", seconds, t.n[0], 0.03f},
                 {"chance", share, std::min(chance, 100.0f), kByChance},
                 {"seconds of fire", float(flames), t.n[5]}};
     }},
    // ---- Humphrey
    {6, 0, "ArmourTimeAndWait",
     [](const Lesson& lesson) -> Findings {
         Trial t(lesson);
         t.Play();
         const float armour = t.Most(1.5f, [&] { return t.hero.armor - t.hero.armor.Base(); });
         const float resistance = t.hero.resistance - t.hero.resistance.Base();
         t.Kill(t.Goblin({-1, 0.3f}, 1));
         const float saved = t.Saved();
         Afflict::Stun(t.hero, 1);
         const bool isStunned = t.hero.IsStun();
         const float seconds = t.Lasts([&] { return t.hero.armor > t.hero.armor.Base(); });
         return {{"armour", armour, t.n[0]},
                 {"resistance", resistance, t.n[0]},
                 {"nothing sticks", float(isStunned), 0},
                 {"seconds", seconds + 1.5f, t.n[3], 0.2f},
                 {"seconds saved", saved, t.n[7]}};
     }},
    {6, 1, "NumberAndStun",
     [](const Lesson& lesson) -> Findings {
         Trial t(lesson);
         int blows = 0;
         for (; blows < 30 && !t.skill.CheckCondition(); ++blows) t.hero.Attack();
         t.Play();
         return {{"hits", float(blows), t.n[0]}, {"stun", t.Lasts([&] { return t.goblin.IsStun(); }), t.n[3], 0.05f}};
     }},
    {6, 2, "ForEachAndMost",
     [](const Lesson& lesson) -> Findings {
         Trial t(lesson);
         const float thirst = t.hero.lifeSteal;
         t.Kill(t.Goblin({-1, 0.3f}, 1));
         const float sooner = t.Sooner(), steal = 100 * (t.hero.lifeSteal - thirst);
         for (int i = 0; i < 30; ++i) t.Kill(t.Goblin({-1, 0.3f}, 1));
         return {{"speed", sooner, t.n[1]},
                 {"life steal", steal, t.n[1]},
                 {"most life steal", 100 * (t.hero.lifeSteal - thirst), t.n[1] * t.n[2]}};
     }},
    {6, 3, "Chance",
     [](const Lesson& lesson) -> Findings {
         Trial t(lesson);
         return {{"chance", Trial::Share(1000,
                                         [&] {
                                             HeroField::Hit(t.hero, 1e9f);
                                             t.hero.timeReviveCurrent = 100;
                                             t.Pass(4.6f);
                                             const bool isUp = !t.hero.isDead;
                                             t.hero.Revive();
                                             return isUp;
                                         }),
                  t.n[1], 0.4f}};
     }},
    // ---- Rory
    {7, 0, "Damage",
     Damage<[](const Told& n, const Trial& t) { return PlusAttack(n, t) + n[3] * t.goblin.maxHealth / 100; }>},
    {7, 0, "DamageAsFullTiger",
     [](const Lesson& lesson) -> Findings {
         Trial t(lesson);
         t.hero.As<Rory>()->isPowerUp = true;
         const float before = t.goblin.health;
         t.Play();
         t.Wait(9);
         return {{"damage", before - t.goblin.health,
                  t.n[8] + t.n[1] / 100 * t.Attack() + t.n[2] * t.goblin.maxHealth / 100}};
     }},
    {7, 1, "Damage", Damage<[](const Told& n, const Trial&) { return n[6]; }>},
    {7, 1, "ArmourAndStun",
     [](const Lesson& lesson) -> Findings {
         Findings all;
         for (const bool isTiger : {false, true}) {
             Trial t(lesson);
             t.hero.As<Rory>()->isPowerUp = isTiger;
             t.goblin.armor = t.goblin.resistance = 100;
             t.Play();
             float gone = 0;
             const float stun = t.Lasts([&] {
                 gone = std::max(gone, 100 - t.goblin.armor);
                 return t.goblin.IsStun();
             });
             all.push_back({"armour", gone, t.n[isTiger ? 8 : 0]});
             all.push_back({"stun", stun, t.n[isTiger ? 2 : 3], 0.05f});
         }
         return all;
     }},
    {7, 2, "ForEach",
     [](const Lesson& lesson) -> Findings {
         Trial t(lesson);
         Findings all;
         t.Goblin({-0.9f, 0.2f}), t.Goblin({-0.9f, -0.2f});
         const float plain = t.hero.maxDamage.Base();
         for (const bool isTiger : {false, true}) {
             t.hero.As<Rory>()->isPowerUp = isTiger;
             t.Wait(0.5f);
             all.push_back({"damage", t.hero.maxDamage - plain, 3 * t.n[isTiger ? 8 : 0]});
             all.push_back({"chance", t.hero.critChance, std::trunc(3 * t.n[isTiger ? 5 : 1] + 0.001f)});
         }
         return all;
     }},
    {7, 3, "NumberSpeedAndTime",
     [](const Lesson& lesson) -> Findings {
         Trial t(lesson);
         int beaten = 0;
         for (; beaten < 40 && !t.skill.CheckCondition(); ++beaten) t.Kill(t.Goblin({-1, 0.3f}, 1)), t.Wait(0.3f);
         t.Play();
         const float faster = t.Faster(), pace = 100 * (t.hero.moveSpeed / t.hero.moveSpeed.Base() - 1);
         return {{"beaten", float(beaten), t.n[9]},
                 {"faster blows", faster, t.n[1]},
                 {"faster feet", pace, t.n[1]},
                 {"seconds", t.Lasts([&] { return t.hero.As<Rory>()->isPowerUp; }), t.n[3]}};
     }},
    // ---- Nimbus
    {8, 0, "Damage", Damage<PlusResistance>},
    {8, 0, "SlownessAndWait",
     [](const Lesson& lesson) -> Findings {
         Trial t(lesson);
         t.Goblin({-0.9f, 0.2f});
         t.Play();
         Findings all = Slowness(t, t.n[2], t.n[3]);
         all.push_back({"seconds saved by two", t.Saved(), 2 * t.n[4], 0.05f});
         return all;
     }},
    {8, 1, "DamageAndCriticalHits",
     [](const Lesson& lesson) -> Findings {
         float damage = 0, chance = 0;
         {
             Trial t(Unlearnt(lesson));
             damage = t.hero.maxRangedDamage, chance = float(t.hero.maxCritChance);
         }
         Trial t(lesson);
         const float told = t.hero.resistance / t.n[0] * t.n[1];
         return {{"damage", t.hero.maxRangedDamage - damage, told},
                 {"chance", float(t.hero.maxCritChance) - chance, t.hero.maxRangedDamage / t.n[2] * t.n[3], 0.5f}};
     }},
    {8, 2, "HealthStrengthAndTime",
     [](const Lesson& lesson) -> Findings {
         Trial t(lesson);
         const float before = t.hero.maxRangedDamage;
         HeroField::Hit(t.hero, 1e9f);
         const float left = t.hero.health, stronger = 100 * (t.hero.maxRangedDamage / before - 1);
         return {{"health", left, t.n[0]},
                 {"stronger", stronger, t.n[2]},
                 {"seconds", t.Lasts([&] { return t.hero.maxRangedDamage > before; }), t.n[1], 0.03f}};
     }},
    {8, 3, "ChanceAndDamage",
     [](const Lesson& lesson) -> Findings {
         Trial t(lesson);
         const float chance = t.n[0] + t.n[1] * t.hero.maxRangedDamage / t.n[2];
         const float share = Trial::Share(10000, [&] {
             t.skill.isReady = false;
             t.hero.onHeroBeginAttack.Raise();
             return t.skill.isReady;
         });
         const float before = t.goblin.health;
         t.Play();
         t.Wait(2);
         return {{"chance", share, chance, kByChance},
                 {"damage", before - t.goblin.health, t.hero.maxRangedDamage + t.n[3] / 100 * t.goblin.maxHealth}};
     }},
    // ---- Celandine
    {9, 0, "TimeStrengthAndThirst",
     [](const Lesson& lesson) -> Findings {
         Trial t(lesson);
         const float thirst = t.hero.lifeSteal;
         t.Play();
         const float harder = t.Most(1.2f, [&] { return 100 * (t.hero.maxRangedDamage / t.hero.maxRangedDamage.Base() - 1); });
         const float steal = 100 * (t.hero.lifeSteal - thirst);
         HeroField::Hit(t.hero, 1e9f);
         return {{"harder", harder, t.n[1]},
                 {"life steal", steal, t.n[2]},
                 {"cannot fall", float(t.hero.isDead), 0},
                 {"seconds", t.Lasts([&] { return t.hero.isImmortal; }) + 1.2f, t.n[0], 0.3f}};
     }},
    {9, 1, "Healing",
     [](const Lesson& lesson) -> Findings {
         Trial t(lesson);
         t.hero.SetHealth(1);
         t.Play();
         t.Wait(2);
         return {{"healing", t.hero.health - 1, t.n[0] + t.n[1] / 100 * t.hero.maxHealth}};
     }},
    {9, 2, "CriticalHits",
     [](const Lesson& lesson) -> Findings {
         Trial t(lesson);
         const BaseHero& friendOfHers = t.Hero(0, {0.8f, 0});
         t.Wait(1);
         return {{"chance", friendOfHers.critChance - friendOfHers.critChance.Base(), t.n[0]}};
     }},
    {9, 3, "Damage", Damage<Plain>},
    {9, 3, "SlownessStunAndWait",
     [](const Lesson& lesson) -> Findings {
         Trial t(lesson);
         const float told = t.n[1] + t.n[2] * t.hero.maxHealth / t.n[3];
         t.hero.isCommanded = true;
         t.hero.skillModule.charges.Begin({100, 1, 0});
         t.hero.skillModule.charges.Spend();
         const double now = World::Get().clock.now;
         t.Play();
         Findings all;
         if (told > 100) all = {{"stun", t.Lasts([&] { return t.goblin.IsStun(); }), t.n[5], 0.05f}};
         else all = Slowness(t, told, t.n[4]);
         const auto gone = float(World::Get().clock.now - now);
         all.push_back({"seconds closer", 100 - gone - t.hero.skillModule.charges.SecondsLeft(), t.n[6], 0.05f});
         return all;
     }},
    // ---- Sable
    {10, 0, "Damage", Damage<[](const Told& n, const Trial& t) { return n[0] + n[1] / 100 * t.goblin.maxHealth; }>},
    {10, 0, "ShadowAndHealth",
     [](const Lesson& lesson) -> Findings {
         Trial t(lesson);
         const float before = t.hero.maxHealth;
         t.Play();
         t.Wait(1);
         const float less = 10 * (10 - t.Takes(t.hero, 10));
         t.Kill(t.Goblin({-1, 0.3f}, 1));
         const float more = t.hero.maxHealth - before;
         const float seconds = t.Lasts([&] {
             t.hero.SetHealth(t.hero.maxHealth);
             return t.Takes(t.hero, 10) < 9.9f;
         });
         return {{"less damage", less, t.n[3]}, {"health", more, t.n[4]}, {"seconds", seconds + 1, t.n[2], 0.1f}};
     }},
    {10, 1, "NumberDamageAndOpenness",
     [](const Lesson& lesson) -> Findings {
         Trial t(lesson);
         int attacks = 1;
         for (; attacks < 30 && !t.skill.CheckCondition(); ++attacks) t.hero.onHeroBeginAttack.Raise();
         const float told = t.n[1] + t.n[4] / 100 * t.hero.maxHealth;
         const Blows blows;
         t.Play();
         t.Wait(0.9f);
         const float hardest = blows.Hardest(), more = t.Takes(t.goblin) - 100;
         const float seconds = t.Lasts([&] { return t.Takes(t.goblin) > 100.5f; });
         return {{"number", float(attacks), t.n[0]},
                 {"damage", hardest, told * (1 + t.n[3] / 100)},
                 {"more damage", more, t.n[3]},
                 {"seconds", seconds + 0.5f, t.n[2], 0.15f}};
     }},
    {10, 2, "Damage", Damage<[](const Told& n, const Trial& t) { return n[1] / 100 * t.Attack(); }>},
    {10, 2, "Chance",
     [](const Lesson& lesson) -> Findings {
         Trial t(lesson);
         return {{"chance", Trial::Share(2000,
                                         [&] {
                                             t.hero.SetHealth(t.hero.maxHealth);
                                             HeroField::Hit(t.hero, 1, AttackType::MELEE);
                                             if (t.hero.health < t.hero.maxHealth) return false;
                                             t.Wait(2);
                                             return true;
                                         }),
                  t.n[0], 0.35f}};
     }},
    {10, 3, "ForEachAndMost",
     [](const Lesson& lesson) -> Findings {
         Trial t(lesson);
         auto& stacks = *t.skill.As<StackSkill>();
         stacks.AddStack();
         const float sooner = t.Sooner();
         for (int i = 0; i < 30; ++i) stacks.AddStack();
         return {{"speed", sooner, t.n[1]},
                 {"most speed", t.Sooner(), t.n[1] * t.n[2]},
                 {"most chance", t.hero.critChance, std::trunc(t.n[0] * t.n[2] + 0.001f)}};
     }},
    // ---- Garrick
    {11, 0, "WolfAndCalm",
     [](const Lesson& lesson) -> Findings {
         Trial t(lesson);
         const auto harder = [&] { return 100 * (t.hero.maxDamage / t.hero.maxDamage.Base() - 1); };
         const auto pace = [&] { return 100 * (t.hero.moveSpeed / t.hero.moveSpeed.Base() - 1); };
         t.Play();
         for (int i = 0; i < 300 && harder() < 1; ++i) t.Wait();
         const float first = harder(), faster = t.Faster(), feet = pace(), before = t.goblin.health;
         t.BlowAt(t.goblin);
         const float bite = before - t.goblin.health, seconds = t.Lasts([&] { return harder() > first - 1; });
         return {{"damage", first, t.n[0]},
                 {"faster blows", faster, t.n[1]},
                 {"faster feet", feet, t.n[3]},
                 {"bite", bite, t.n[4] / 100 * t.goblin.maxHealth},
                 {"seconds", seconds, t.n[2]},
                 {"damage when calm", harder(), t.n[0] * (1 - t.n[5] / 100)}};
     }},
    {11, 1, "Damage",
     Damage<[](const Told& n, const Trial& t) {
         return (n[0] + n[1] / n[2] * t.hero.maxHealth) / 100 * t.Attack();
     }>},
    {11, 2, "Cubs",
     [](const Lesson& lesson) -> Findings {
         Trial t(lesson);
         t.goblin.PushEnemy();
         t.hero.readyToAttack = true;
         t.Pass(70);
         const auto cubs = t.Living<WolfcubHero>();
         if (cubs.empty()) return {{"cubs", 0, t.n[0]}};
         return {{"cubs", float(cubs.size()), t.n[0]},
                 {"their health", cubs[0]->maxHealth, t.n[1] / 100 * t.hero.maxHealth},
                 {"their damage", cubs[0]->maxDamage, t.n[1] / 100 * t.hero.maxDamage},
                 {"poison", 100 * cubs[0]->poisonRatio, t.n[2]}};
     }},
    {11, 3, "Damage", Damage<PlusHealth>},
    {11, 3, "StunAndFury",
     [](const Lesson& lesson) -> Findings {
         Trial t(lesson);
         const float harder = t.hero.critDamage, thirst = t.hero.lifeSteal;
         t.Play();
         const float stun = t.Lasts([&] { return t.goblin.IsStun(); });
         const float more = t.hero.critDamage - harder, steal = 100 * (t.hero.lifeSteal - thirst);
         const float seconds = t.Lasts([&] { return t.hero.critDamage > harder; });
         return {{"stun", stun, t.n[2], 0.05f},
                 {"critical hits", more, t.n[3]},
                 {"life steal", steal, t.n[4]},
                 {"seconds", stun + seconds, t.n[5], 0.03f}};
     }},
    // ---- Tavish
    {12, 0, "Damage", Damage<PlusAttack>},
    {12, 0, "SlownessAndWait",
     [](const Lesson& lesson) -> Findings {
         Trial t(lesson);
         t.Goblin({-0.9f, 0.2f}, 1);
         t.Play();
         Findings all = Slowness(t, t.n[2], t.n[3]);
         all.push_back({"seconds saved by one", t.Saved(), t.n[4], 0.05f});
         return all;
     }},
    {12, 1, "SpeedThirstAndTroop",
     [](const Lesson& lesson) -> Findings {
         Trial t(lesson);
         const float thirst = t.hero.lifeSteal;
         t.hero.onHeroBeginAttack.Raise();
         const float sooner = 100 * (t.hero.attackSpeed.Base() - t.hero.attackSpeed), steal = 100 * (t.hero.lifeSteal - thirst);
         int attacks = 1;
         for (; attacks < 40 && !t.skill.CheckCondition(); ++attacks) t.hero.onHeroBeginAttack.Raise();
         t.Play();
         t.Wait(0.1f);
         const auto troop = t.Living<DragoonSoul>();
         const float dodged = Trial::Share(4000, [&] {
             t.hero.SetHealth(t.hero.maxHealth);
             HeroField::Hit(t.hero, 1, AttackType::MELEE);
             return t.hero.health == t.hero.maxHealth;
         });
         return {{"speed", sooner, t.n[0]},
                 {"life steal", steal, t.n[1]},
                 {"attacks", float(attacks), t.n[2]},
                 {"troop", float(troop.size()), t.n[4]},
                 {"dodged", dodged, t.n[3], kByChance},
                 {"seconds", t.Lasts([&] { return t.hero.As<Tavish>()->isRage; }) + 0.1f, t.n[5], 0.03f}};
     }},
    {12, 2, "ForNearAndFallen",
     [](const Lesson& lesson) -> Findings {
         Trial t(lesson);
         Battle::Now().setup.heroes = {12, 0, 3};
         t.Hero(0, {0.8f, 0}), t.Hero(3, {0.8f, 0.3f});
         t.Wait(0.6f);
         const float stronger = 100 * (t.hero.maxDamage / t.hero.maxDamage.Base() - 1);
         HeroField::Hit(*HeroSpawner::GetHeroActive(0), 1e9f);
         HeroField::Hit(*HeroSpawner::GetHeroActive(3), 1e9f);
         t.Wait(3);
         const float before = t.goblin.health;
         t.BlowAt(t.goblin);
         return {{"stronger", stronger, 2 * t.n[0]},
                 {"damage for two", before - t.goblin.health, 2 * (t.n[1] + t.n[2] / 100 * t.goblin.maxHealth)}};
     }},
    {12, 3, "Damage", Damage<[](const Told& n, const Trial& t) { return n[3] / 100 * t.Attack(); }>},
    {12, 3, "Chance",
     [](const Lesson& lesson) -> Findings {
         Trial t(lesson);
         return {{"chance", Trial::Share(10000, [&] { return t.skill.CheckCondition(); }),
                  t.n[0] + t.n[1] * t.hero.maxAttackRange / t.n[2], kByChance}};
     }},
    // ---- Isolde
    {13, 0, "Storm",
     [](const Lesson& lesson) -> Findings {
         Trial t(lesson);
         const float told = t.n[1] + t.n[2] / 100 * t.Attack();
         const Blows blows;
         t.Play();
         t.Wait(9);
         return {{"cuts", float(blows.Count(told)), t.n[4]},
                 {"feathers hurt", float(blows.Count(t.n[0]) > 0), 1}};
     }},
    {13, 1, "FeathersAndSpeed",
     [](const Lesson& lesson) -> Findings {
         Trial t(lesson);
         t.hero.critChance = 0;
         // all around, so that each small feather meets somebody
         std::vector<BaseEnemy*> ring;
         for (int i = 0; i < 36; ++i) {
             const float turn = float(i) * std::numbers::pi_v<float> / 18;
             ring.push_back(&t.Goblin(Vec2(t.goblin.Position()) + Vec2{std::sin(turn), std::cos(turn)} * 0.9f));
         }
         Isolde& isolde = *t.hero.As<Isolde>();
         t.Wait(0.1f);
         const Blows blows;
         isolde.beginAttackRanged.Raise();
         for (int i = 0; i < 4; ++i)
             isolde.onRangeAttackHitEnemy.Raise({1, DamageType::PHYSICS, AttackType::RANGED, &isolde, &t.goblin});
         int feathers = 0;
         std::vector<CuttingBullet*> flying;
         t.program.world.Root().GetAll(flying);
         for (const CuttingBullet* one : flying) feathers += one->IsActive();
         t.Wait(1);
         return {{"feathers", float(feathers), t.n[0] * t.n[1]},
                 {"damage", blows.Hardest(), t.n[2] / 100 * t.Attack()},
                 {"attacks a second", std::max(1 / t.hero.attackSpeed, t.n[3]), t.n[3]}};
     }},
    {13, 2, "NumberAndDamage",
     [](const Lesson& lesson) -> Findings {
         Trial t(lesson);
         const float before = t.goblin.health;
         int marks = 0;
         for (; marks < 30 && t.goblin.health == before; ++marks)
             t.hero.As<Isolde>()->CallOnAddDeathMarkEffect({0, DamageType::PHYSICS, AttackType::RANGED, &t.hero, &t.goblin});
         return {{"marks", float(marks), t.n[0]}, {"damage", before - t.goblin.health, t.n[1] / 100 * t.Attack()}};
     }},
};

class SkillPromises : public testing::TestWithParam<size_t> {};

void Keep(const Promise& promise, const Lesson& lesson) {
    for (const Finding& one : promise.measure(lesson))
        one.Check("hero " + std::to_string(lesson.hero) + ", skill " + std::to_string(lesson.skill) + ", level " +
                  std::to_string(lesson.level));
}

}  // namespace

TEST_P(SkillPromises, AreKept) {
    const Promise& promise = kPromises[GetParam()];
    for (int level = 1; level <= 5; ++level) Keep(promise, {promise.hero, promise.skill, level});
}
INSTANTIATE_TEST_SUITE_P(Promises, SkillPromises, testing::Range(size_t(0), std::size(kPromises)), [](const auto& one) {
    const Promise& promise = kPromises[one.param];
    return "Hero" + std::to_string(promise.hero) + "Skill" + std::to_string(promise.skill) + promise.about;
});

TEST(RandomPromises, OfSkillsAreKeptByHeroesOfAllKinds) {
    WalkAtRandom(20, [](unsigned seed) {
        std::mt19937 chance(seed);
        const Promise& promise = kPromises[chance() % std::size(kPromises)];
        Keep(promise, {promise.hero, promise.skill, 1 + int(chance() % 5), seed});
    });
}
