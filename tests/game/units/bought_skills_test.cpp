#include "base/random.h"
#include "battle/tower_slot.h"
#include "battle/towers/tower_spawner.h"
#include "battle/units/health_events.h"
#include "player/progress.h"
#include "test_battlefield.h"
#include "tower_fixture.h"

namespace {
struct TowerDamageTest : TowerTest {
    void TestBody() override {}
    // The damage per second to a group of six enemies.
    float MeasureDamagePerSecond(int line, int branch, int skill, int levels) {
        Random::Seed(1);
        auto& slot = Node::Make("slot").Add<TowerSlot>();
        slot.defaultRallyPoint = {0, 1};
        BaseTower* tower = TowerSpawner::GetTower(line, 3, branch);
        tower->InitTower(&slot);
        for (int i = 0; i < levels; ++i) tower->UpgradeSkill(skill);
        constexpr float kHealth = 1000, kSeconds = 240, kFrame = 0.02f;
        std::vector<Target*> group;
        for (int i = 0; i < 6; ++i)
            group.push_back(&MakeTarget({0.3f * float(i % 3) - 0.3f, 1 + 0.3f * float(i / 3)}, kHealth));
        float damage = 0;
        for (float time = 0; time < kSeconds; time += kFrame) {
            RunSeconds(kFrame);
            for (Target* enemy : group) damage += kHealth - std::exchange(enemy->health, kHealth);
        }
        return damage / kSeconds;
    }
};
}  // namespace

TEST(BoughtSkills, NoneMakesATowerWeakerAndThoseThatHurtGrowWithEachLevel) {
    constexpr float kRandomTolerance = 0.95f;
    const std::set<std::array<int, 3>> thatHurt{{0, 0, 1}, {0, 2, 0}, {0, 2, 1}, {2, 1, 0}, {2, 2, 0},
                                                {3, 0, 1}, {3, 1, 0}, {3, 1, 1}, {3, 2, 1}};
    for (const int line : {0, 2, 3})
        for (const int branch : {0, 1, 2})
            for (const int skill : {0, 1}) {
                float before = TowerDamageTest().MeasureDamagePerSecond(line, branch, skill, 0);
                for (int level = 1; level <= kSkillLevels; ++level) {
                    const float now = TowerDamageTest().MeasureDamagePerSecond(line, branch, skill, level);
                    EXPECT_GT(now, before * (thatHurt.contains({line, branch, skill}) ? 1 : kRandomTolerance))
                        << "tower_" << line << "_3_" << branch << ", skill " << skill << ", level " << level;
                    before = now;
                }
            }
}

// The damage that a hero of the highest level deals to a crowd, with one automatic skill or without any.
static double MeasureHeroDamage(int id, int skill, int level) {
    struct Recorder : Component {
        double damage = 0;
        void Add(const Hit& hit) { damage += hit.victim->As<BaseEnemy>() ? double(hit.damage) : 0; }
    };
    TestBattlefield field;
    Random::Seed(1);
    HeroItem& item = *Profile<Progress>().GetHeroItem(id);
    item.SetUnlocked(true);
    item.level = 20;
    item.GetSkill(skill)->level = level;
    const BaseHero& hero = field.SpawnHero(id);
    const float distance = hero.shootingRange ? 1.9f : 0.5f;
    for (int i = 0; i < 3; ++i) field.SpawnGoblin({distance + 0.15f * float(i), 0});
    auto& recorder = Node::Make("recorder").Add<Recorder>();
    HealthEvents::DamageTaken.Add<&Recorder::Add>(&recorder);
    field.RunSeconds(240);
    return recorder.damage;
}

// These skills replace an attack, which grows with the hero's level.
TEST(BoughtSkills, OfHeroesHurtACrowdMoreThanTheAttacksThatTheyReplace) {
    constexpr std::pair<int, int> kSkills[] = {{0, 3}, {2, 3}, {5, 1}, {7, 1}, {9, 3}};  // hero, skill
    for (const auto& [hero, skill] : kSkills)
        EXPECT_GT(MeasureHeroDamage(hero, skill, 5), 1.05 * MeasureHeroDamage(hero, skill, 0)) << "hero " << hero;
}
