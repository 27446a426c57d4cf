#include "base/random.h"
#include "battle/tower_slot.h"
#include "battle/towers/tower_spawner.h"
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
