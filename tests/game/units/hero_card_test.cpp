#include "../random_seeds.h"
#include "base/random.h"
#include "battle/units/health_events.h"
#include "design/skills/stat_bonus_skill.h"
#include "features/heroes/hero_stats_panel.h"
#include "random_hero.h"
#include "test_battlefield.h"
#include "ui/text.h"

// The stats that the hero room shows must match the hero in a fight, at any level and with any clothes and runes.
namespace {

class HeroCardCheck : TestBattlefield {
public:
    explicit HeroCardCheck(unsigned seed) : m_seed(seed) {}
    void CheckNumbers();

private:
    struct AttackRecorder : Engine::Tracked {  // records only the hero's own attacks
        const BaseHero* hero = nullptr;
        std::vector<float> damages;
        float healed = 0;
        int attackCount = 0;
        double firstAttackTime = 0, lastAttackTime = 0;
        void OnDamageTaken(const ::Hit& hit) {
            if (hit.attacker == hero && (hit.attackType == AttackType::MELEE || hit.attackType == AttackType::RANGED))
                damages.push_back(hit.damage);
        }
        void OnAttackBegun() {
            lastAttackTime = World::Get().clock.now;
            if (!attackCount++) firstAttackTime = lastAttackTime;
        }
        void OnHealed(BaseUnit* unit, float amount) {
            if (unit == hero) healed += amount;
        }
    };

    // Only skills that change stats get random levels. Other skills are tested together with their texts.
    void SetSkillLevels(int id, std::mt19937& random) {
        for (int i = 0; i < 4; ++i) {
            const auto record = Tables::heroes[id]->GetSkill(i, {});
            const bool changesStats = dynamic_cast<const StatBonusSkill*>(record.get());
            Profile<Progress>().GetHeroItem(id)->GetSkill(i)->level = changesStats ? int(random() % 6) : i == 0;
        }
    }
    void ReadCard(int id) {
        Node& room = Instantiate(*World::Get().templates.Get("HeroScene"), nullptr);
        room.GetInChildren<HeroStatsPanel>()->Refresh(id);
        for (const char* row : {"Hp", "AtkMax", "Def", "Res", "AtkSpd", "AtkRange", "CritRate", "CritDamage", "HpRegen",
                                "LifeSteal", "MoveSpd", "RespawnTime"})
            m_shownStats[row] = room.Find(row)->Get<Text>()->ShownText();
        room.Destroy();
    }
    float ShownNumber(const char* row) const { return std::strtof(m_shownStats.at(row).c_str(), nullptr); }
    void ExpectShown(const char* row, float measured, float part = 0.01f) const {
        EXPECT_NEAR(measured, ShownNumber(row), ShownNumber(row) * part + 0.02f) << row << " " << m_shownStats.at(row);
    }

    unsigned m_seed;
    std::map<std::string, std::string> m_shownStats;
};

void HeroCardCheck::CheckNumbers() {
    std::mt19937 random(m_seed);
    int id = int(random() % 13);
    if (id > 0) ++id;  // Sir Cobble has no card
    SCOPED_TRACE(Tables::heroes[id]->displayName);
    RandomiseHero(id, random);
    SetSkillLevels(id, random);
    ReadCard(id);
    Random::Seed(m_seed);

    BaseHero& hero = SpawnHero(id);
    ExpectShown("Hp", hero.maxHealth, 0.001f);
    const auto damageTaken = [&](DamageType type) {
        hero.ReceiveAttack({1, type, AttackType::AOE});
        return hero.maxHealth - std::exchange(hero.health, hero.maxHealth);
    };
    EXPECT_NEAR(damageTaken(DamageType::PHYSICS), 100 / (100 + ShownNumber("Def")), 0.002f);
    EXPECT_NEAR(damageTaken(DamageType::MAGIC), 100 / (100 + ShownNumber("Res")), 0.002f);

    // move speed
    RunSeconds(0.5f);
    const Vec2 from = hero.Position();
    hero.OrderMove(from + Vec2{1.5f, 0});
    RunSeconds(0.5f);
    const Vec2 at = hero.Position();
    RunSeconds(0.25f);
    if (id != 13) ExpectShown("MoveSpd", (Vec2(hero.Position()) - at).Length() * 4, 0.06f);
    RunSeconds(6);

    // attacks
    const bool shoots = hero.minRangedDamage > 0;
    BaseEnemy& goblin = SpawnGoblin(Vec2(hero.Position()) - Vec2{shoots ? 1.9f : 0.7f, 0}, 1e5f);
    goblin.armor = goblin.resistance = 0;
    RunSeconds(3);
    AttackRecorder recorder;
    recorder.hero = &hero;
    HealthEvents::DamageTaken.Add<&AttackRecorder::OnDamageTaken>(&recorder);
    HealthEvents::Healed.Add<&AttackRecorder::OnHealed>(&recorder);
    hero.onHeroBeginAttack.Add<&AttackRecorder::OnAttackBegun>(&recorder);
    hero.maxHealth = 1e5f;
    hero.health = 1;
    RunSeconds(60);
    HealthEvents::DamageTaken.Remove<&AttackRecorder::OnDamageTaken>(&recorder);
    ASSERT_GT(recorder.attackCount, 5);
    ExpectShown("AtkSpd", float(recorder.attackCount - 1) / float(recorder.lastAttackTime - recorder.firstAttackTime),
                0.08f);
    const float least = ShownNumber("AtkMax"), criticalFactor = 1 + ShownNumber("CritDamage") / 100;
    const std::string& damage = m_shownStats["AtkMax"];
    const float most = std::strtof(damage.c_str() + damage.find(" - ") + 3, nullptr);
    int criticals = 0;
    float sum = 0;
    for (const float dealt : recorder.damages) {
        const bool isPlain = dealt >= least * 0.999f - 0.01f && dealt <= most * 1.001f + 0.01f;
        const bool isCritical =
            dealt >= least * criticalFactor * 0.999f - 0.02f && dealt <= most * criticalFactor * 1.001f + 0.02f;
        EXPECT_TRUE(isPlain || isCritical) << dealt << " is not " << damage;
        criticals += !isPlain || (isCritical && dealt > most);
        sum += (least + most) / 2;
    }
    const auto count = float(recorder.damages.size()), rate = ShownNumber("CritRate") / 100;
    if (most < least * criticalFactor) {  // within 6 standard deviations: thousands of runs reach 4 by chance
        EXPECT_NEAR(float(criticals) / count, rate, 6 * std::sqrt(std::max(rate, 0.01f) / count) + 0.01f) << "CritRate";
    }
    EXPECT_NEAR(recorder.healed / sum * 100, ShownNumber("LifeSteal"), ShownNumber("LifeSteal") * 0.15f + 0.1f)
        << "LifeSteal";

    // regeneration and revival
    goblin.ReturnToPool();
    hero.maxHealth = 1e5f;
    hero.health = 1;
    RunSeconds(12);
    const float before = hero.health;
    RunSeconds(5);
    ExpectShown("HpRegen", (hero.health - before) / 5, 0.02f);
    DealDamage(hero, 1e9f);
    float seconds = 0;
    for (; seconds < 100 && hero.isDead; seconds += 0.1f) RunSeconds(0.1f);
    ExpectShown("RespawnTime", seconds, 0.02f);
    if (shoots) ExpectShown("AtkRange", hero.shootingRange->Radius());
}

}  // namespace

TEST(RandomPromises, HeroesFightAsTheirCardsSay) {
    RunRandomSeeds(14, [](unsigned seed) { HeroCardCheck(seed).CheckNumbers(); });
}
