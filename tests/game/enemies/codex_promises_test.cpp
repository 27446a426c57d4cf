#include "../units/hero_fixture.h"
#include "battle/units/damage_news.h"
#include "battle/way_point.h"
#include "features/codex/guide_page.h"

// The numbers of each enemy's page in the codex, measured at each difficulty: his health, his armour, his pace and his
// blows. Bosses have two lives, of which the first is weaker, and more to do than to walk and strike.
namespace {
struct Blows : Engine::Tracked {
    const BaseUnit* by;
    std::vector<float> felt;
    explicit Blows(const BaseUnit& attacker) : by(&attacker) { DamageNews::Taken.Add<&Blows::Note>(this); }
    void Note(const Hit& hit) {
        if (hit.attacker == by && hit.kind == AttackType::MELEE) felt.push_back(hit.damage);
    }
};

// Whose blows are not what the page says, and how much of it they are.
const std::map<int, float> kOtherBlows{
    {26, 2},  // some know a harder blow
};
}  // namespace

struct CodexPromises : testing::TestWithParam<DifficultyType> {};
TEST_P(CodexPromises, EnemiesAreAsTheirPagesSay) {
    HeroField field;
    Battle::Now().setup.difficulty = GetParam();
    field.spawner.ChooseNumbers();
    const auto lane = std::make_shared<WayPoint>();
    for (const Vec2 point : {Vec2{-40, 0}, Vec2{40, 0}}) lane->AddPoint(point);
    for (const GuidePage& page : EnemyPages(GetParam())) {
        const BaseUnitData& told = *page.unit;
        SCOPED_TRACE("enemy " + std::to_string(told.id));
        BaseEnemy& enemy = *field.spawner.GetEnemy(told.id);
        enemy.Init(lane);
        if (enemy.IsType(UnitType::BOSS)) {
            enemy.PushEnemy();
            continue;
        }
        EXPECT_FLOAT_EQ(enemy.health, told.health);
        const auto takes = [&](DamageType type) {
            const float before = enemy.health;
            enemy.EventGetAttacked({10, type, AttackType::AOE});
            return before - enemy.health;
        };
        EXPECT_NEAR(takes(DamageType::PHYSICS), 1000 / (100 + told.armor), 0.02f);
        EXPECT_NEAR(takes(DamageType::MAGIC), 1000 / (100 + told.resistance), 0.02f);
        float pace = 0;
        for (int i = 0; i < 8; ++i) {
            const Vec2 from = enemy.Position();
            field.Pass(0.5f);
            pace = std::max(pace, 2 * (Vec2(enemy.Position()) - from).Length());
        }
        EXPECT_NEAR(pace, told.moveSpeed, 0.05f * told.moveSpeed + 0.01f);

        if (told.minDamage >= 1 && !enemy.IsType(UnitType::FLY)) {
            BaseHero& hero = field.Hero(0, Vec2(enemy.Position()) + Vec2{0.8f, 0});
            hero.maxHealth = 1e5f;
            hero.health = 5e4f;
            hero.armor = hero.resistance = 0;
            hero.minDamage = hero.maxDamage = 0;
            const Blows blows(enemy);
            field.Pass(12);
            ASSERT_FALSE(blows.felt.empty());
            const auto other = kOtherBlows.find(told.id);
            const float part = other == kOtherBlows.end() ? 1 : other->second;
            const float most = told.maxDamage * (1 + told.critDamage / 100) * std::max(part, 1.0f);
            EXPECT_GE(*std::ranges::min_element(blows.felt), told.minDamage * std::min(part, 1.0f) * 0.99f);
            EXPECT_LE(*std::ranges::max_element(blows.felt), most * 1.01f);
            HeroSpawner::PushHero(&hero);
        }
        enemy.PushEnemy();
    }
}
INSTANTIATE_TEST_SUITE_P(Promises, CodexPromises,
                         testing::Values(DifficultyType::NORMAL, DifficultyType::NIGHTMARE, DifficultyType::HELL),
                         [](const auto& one) { return "Difficulty" + std::to_string(int(one.param)); });
