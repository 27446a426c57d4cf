#include "../units/attack_recorder.h"
#include "../units/test_battlefield.h"
#include "battle/lane.h"
#include "features/codex/guide_page.h"

// Measures the numbers on each enemy's page in the codex, at each difficulty: health, armour, speed, and damage in
// melee and at range. Bosses are left out: some have a weaker first life, and all do more than walk and attack.
namespace {
// Enemies with a skill that sometimes multiplies their damage. Their pages describe it only in words:
const std::map<int, float> kSkillDamageFactors{
    {26, 2.1f},  // "One very heavy blow"
    {27, 1.3f},  // "Arrow that makes others hit harder"
};
}  // namespace

struct CodexPromises : testing::TestWithParam<DifficultyType> {};
TEST_P(CodexPromises, EnemiesMatchTheirPages) {
    TestBattlefield field;
    Battle::Current().setup.difficulty = GetParam();
    field.spawner.LoadEnemyData();
    const auto lane = std::make_shared<Lane>();
    for (const Vec2 point : {Vec2{-40, 0}, Vec2{-39.5f, 0}, Vec2{40, 0}}) lane->AddPoint(point);
    for (const GuidePage& page : EnemyPages(GetParam())) {
        const BaseUnitData& expected = *page.unit;
        SCOPED_TRACE("enemy " + std::to_string(expected.id));
        BaseEnemy& enemy = *field.spawner.GetEnemy(expected.id);
        enemy.Init(lane);
        if (enemy.IsType(UnitType::BOSS)) {
            enemy.ReturnToPool();
            continue;
        }
        EXPECT_FLOAT_EQ(enemy.health, expected.health);
        const auto damageTaken = [&](DamageType type) {
            const float before = enemy.health;
            enemy.ReceiveAttack({10, type, AttackType::AOE});
            return before - enemy.health;
        };
        EXPECT_NEAR(damageTaken(DamageType::PHYSICS), 1000 / (100 + expected.armor), 0.02f);
        EXPECT_NEAR(damageTaken(DamageType::MAGIC), 1000 / (100 + expected.resistance), 0.02f);
        float maxSpeed = 0;
        for (int i = 0; i < 8; ++i) {
            const Vec2 from = enemy.Position();
            field.RunSeconds(0.5f);
            maxSpeed = std::max(maxSpeed, 2 * (Vec2(enemy.Position()) - from).Length());
        }
        EXPECT_NEAR(maxSpeed, expected.moveSpeed, 0.05f * expected.moveSpeed + 0.01f);

        const auto skillFactor = kSkillDamageFactors.find(expected.id);
        const float maxFactor = (skillFactor == kSkillDamageFactors.end() ? 1 : skillFactor->second) *
                                (expected.critChance > 0 ? 1 + expected.critDamage / 100 : 1);
        const auto expectDamage = [&](AttackType kind, float distance, float least, float most) {
            BaseHero& hero = field.SpawnHero(0, Vec2(enemy.Position()) + Vec2{distance, 0});
            hero.maxHealth = 1e5f;
            hero.health = 5e4f;
            hero.armor = hero.resistance = 0;
            hero.minDamage = hero.maxDamage = 0;
            hero.canFight = kind == AttackType::MELEE;
            const DamageRecorder recorder(&enemy, kind);
            field.RunSeconds(12);
            ASSERT_FALSE(recorder.damages.empty());
            EXPECT_GE(*std::ranges::min_element(recorder.damages), least * 0.99f);
            EXPECT_LE(recorder.MaxDamage(), most * maxFactor * 1.01f);
            HeroSpawner::ReturnHero(&hero);
        };
        if (expected.minRangedDamage >= 1)
            expectDamage(AttackType::RANGED, 0.8f * expected.attackRange, expected.minRangedDamage,
                         expected.maxRangedDamage);
        if (expected.minDamage >= 1 && !enemy.IsType(UnitType::FLY))
            expectDamage(AttackType::MELEE, 0.8f, expected.minDamage, expected.maxDamage);
        enemy.ReturnToPool();
    }
}
INSTANTIATE_TEST_SUITE_P(Promises, CodexPromises,
                         testing::Values(DifficultyType::NORMAL, DifficultyType::NIGHTMARE, DifficultyType::HELL),
                         [](const auto& one) { return "Difficulty" + std::to_string(int(one.param)); });
