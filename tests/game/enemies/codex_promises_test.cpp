#include "../units/attack_recorder.h"
#include "../units/test_battlefield.h"
#include "battle/lane.h"
#include "features/codex/guide_page.h"

// The numbers of each enemy's page in the codex, measured at each difficulty: his health, his armour, his pace and his
// blows, near and far. Not of bosses: some have a weaker first life, and all have more to do than to walk and strike.
namespace {
// Whose blows are now and then harder than this number, by a skill of which the page tells in words.
const std::map<int, float> kSkillDamageFactors{
    {26, 2.1f},  // "One very heavy blow"
    {27, 1.3f},  // "Arrow that makes others hit harder"
};
}  // namespace

struct CodexPromises : testing::TestWithParam<DifficultyType> {};
TEST_P(CodexPromises, EnemiesAreAsTheirPagesSay) {
    TestBattlefield field;
    Battle::Current().setup.difficulty = GetParam();
    field.spawner.LoadEnemyData();
    const auto lane = std::make_shared<Lane>();
    for (const Vec2 point : {Vec2{-40, 0}, Vec2{-39.5f, 0}, Vec2{40, 0}}) lane->AddPoint(point);
    for (const GuidePage& page : EnemyPages(GetParam())) {
        const BaseUnitData& told = *page.unit;
        SCOPED_TRACE("enemy " + std::to_string(told.id));
        BaseEnemy& enemy = *field.spawner.GetEnemy(told.id);
        enemy.Init(lane);
        if (enemy.IsType(UnitType::BOSS)) {
            enemy.ReturnToPool();
            continue;
        }
        EXPECT_FLOAT_EQ(enemy.health, told.health);
        const auto takes = [&](DamageType type) {
            const float before = enemy.health;
            enemy.ReceiveAttack({10, type, AttackType::AOE});
            return before - enemy.health;
        };
        EXPECT_NEAR(takes(DamageType::PHYSICS), 1000 / (100 + told.armor), 0.02f);
        EXPECT_NEAR(takes(DamageType::MAGIC), 1000 / (100 + told.resistance), 0.02f);
        float pace = 0;
        for (int i = 0; i < 8; ++i) {
            const Vec2 from = enemy.Position();
            field.RunSeconds(0.5f);
            pace = std::max(pace, 2 * (Vec2(enemy.Position()) - from).Length());
        }
        EXPECT_NEAR(pace, told.moveSpeed, 0.05f * told.moveSpeed + 0.01f);

        const auto harder = kSkillDamageFactors.find(told.id);
        const float hardest = (harder == kSkillDamageFactors.end() ? 1 : harder->second) *
                              (told.critChance > 0 ? 1 + told.critDamage / 100 : 1);
        const auto expectBlows = [&](AttackType kind, float distance, float least, float most) {
            BaseHero& hero = field.SpawnHero(0, Vec2(enemy.Position()) + Vec2{distance, 0});
            hero.maxHealth = 1e5f;
            hero.health = 5e4f;
            hero.armor = hero.resistance = 0;
            hero.minDamage = hero.maxDamage = 0;
            hero.canFight = kind == AttackType::MELEE;
            const DamageRecorder blows(&enemy, kind);
            field.RunSeconds(12);
            ASSERT_FALSE(blows.damages.empty());
            EXPECT_GE(*std::ranges::min_element(blows.damages), least * 0.99f);
            EXPECT_LE(blows.MaxDamage(), most * hardest * 1.01f);
            HeroSpawner::ReturnHero(&hero);
        };
        if (told.minRangedDamage >= 1)
            expectBlows(AttackType::RANGED, 0.8f * told.attackRange, told.minRangedDamage, told.maxRangedDamage);
        if (told.minDamage >= 1 && !enemy.IsType(UnitType::FLY))
            expectBlows(AttackType::MELEE, 0.8f, told.minDamage, told.maxDamage);
        enemy.ReturnToPool();
    }
}
INSTANTIATE_TEST_SUITE_P(Promises, CodexPromises,
                         testing::Values(DifficultyType::NORMAL, DifficultyType::NIGHTMARE, DifficultyType::HELL),
                         [](const auto& one) { return "Difficulty" + std::to_string(int(one.param)); });
