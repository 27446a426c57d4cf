#include "../random_walk.h"
#include "base/chance.h"
#include "battle/units/damage_news.h"
#include "design/skills/i_change_stats.h"
#include "features/heroes/content_info_hero.h"
#include "grown_hero.h"
#include "hero_fixture.h"
#include "ui/text.h"

// What the hero room says of a hero, whatever the player has made of him, is what he is in a fight.
namespace {

class HeroCard : HeroField {
public:
    explicit HeroCard(unsigned seed) : m_seed(seed) {}
    void Compare();

private:
    struct Blows : Engine::Tracked {  // that he lands himself
        const BaseHero* hero = nullptr;
        std::vector<float> felt;
        float healed = 0;
        int begun = 0;
        double first = 0, last = 0;
        void Note(const ::Hit& hit) {
            if (hit.attacker == hero && (hit.kind == AttackType::MELEE || hit.kind == AttackType::RANGED))
                felt.push_back(hit.damage);
        }
        void Begin() {
            last = World::Get().clock.now;
            if (!begun++) first = last;
        }
        void Heal(BaseUnit* unit, float amount) {
            if (unit == hero) healed += amount;
        }
    };

    // Only what changes his numbers: what other skills do is tested with their texts.
    void Learn(int id, std::mt19937& chance) {
        for (int i = 0; i < 4; ++i) {
            const auto record = Tables::heroes[id]->GetSkill(i, {});
            const bool isPartOfHim = dynamic_cast<const IChangeStats*>(record.get());
            Profile<Progress>().GetHeroItem(id)->GetSkill(i)->level = isPartOfHim ? int(chance() % 6) : i == 0;
        }
    }
    void Read(int id) {
        Node& room = Instantiate(*World::Get().templates.Get("HeroScene"), nullptr);
        room.GetInChildren<ContentInfoHero>()->Refresh(id);
        for (const char* row : {"Hp", "AtkMax", "Def", "Res", "AtkSpd", "AtkRange", "CritRate", "CritDamage", "HpRegen",
                                "LifeSteal", "MoveSpd", "RespawnTime"})
            m_card[row] = room.Find(row)->Get<Text>()->Shown();
        room.Destroy();
    }
    float Told(const char* row) const { return std::strtof(m_card.at(row).c_str(), nullptr); }
    void Expect(const char* row, float measured, float part = 0.01f) const {
        EXPECT_NEAR(measured, Told(row), Told(row) * part + 0.02f) << row << " " << m_card.at(row);
    }

    unsigned m_seed;
    std::map<std::string, std::string> m_card;
};

void HeroCard::Compare() {
    std::mt19937 chance(m_seed);
    int id = int(chance() % 13);
    if (id > 0) ++id;  // Sir Cobble has no card
    SCOPED_TRACE(Tables::heroes[id]->myName);
    GrowUp(id, chance);
    Learn(id, chance);
    Read(id);
    Chance::Seed(m_seed);

    BaseHero& hero = Hero(id);
    Expect("Hp", hero.maxHealth, 0.001f);
    const auto takes = [&](DamageType type) {
        hero.EventGetAttacked({1, type, AttackType::AOE});
        return hero.maxHealth - std::exchange(hero.health, hero.maxHealth);
    };
    EXPECT_NEAR(takes(DamageType::PHYSICS), 100 / (100 + Told("Def")), 0.002f);
    EXPECT_NEAR(takes(DamageType::MAGIC), 100 / (100 + Told("Res")), 0.002f);

    // his feet
    Pass(0.5f);
    const Vec2 from = hero.Position();
    hero.HandleOnSelectPosition(from + Vec2{1.5f, 0});
    Pass(0.5f);
    const Vec2 at = hero.Position();
    Pass(0.25f);
    if (id != 13) Expect("MoveSpd", (Vec2(hero.Position()) - at).Length() * 4, 0.06f);
    Pass(6);

    // his blows
    const bool shoots = hero.minRangedDamage > 0;
    BaseEnemy& goblin = Goblin(Vec2(hero.Position()) - Vec2{shoots ? 1.9f : 0.7f, 0}, 1e5f);
    goblin.armor = goblin.resistance = 0;
    Pass(3);
    Blows blows;
    blows.hero = &hero;
    DamageNews::Taken.Add<&Blows::Note>(&blows);
    DamageNews::Healed.Add<&Blows::Heal>(&blows);
    hero.onHeroBeginAttack.Add<&Blows::Begin>(&blows);
    hero.maxHealth = 1e5f;
    hero.health = 1;
    Pass(60);
    DamageNews::Taken.Remove<&Blows::Note>(&blows);
    ASSERT_GT(blows.begun, 5);
    Expect("AtkSpd", float(blows.begun - 1) / float(blows.last - blows.first), 0.08f);
    const float least = Told("AtkMax"), harder = 1 + Told("CritDamage") / 100;
    const std::string& damage = m_card["AtkMax"];
    const float most = std::strtof(damage.c_str() + damage.find(" - ") + 3, nullptr);
    int criticals = 0;
    float sum = 0;
    for (const float blow : blows.felt) {
        const bool isPlain = blow >= least * 0.999f - 0.01f && blow <= most * 1.001f + 0.01f;
        const bool isCritical = blow >= least * harder * 0.999f - 0.02f && blow <= most * harder * 1.001f + 0.02f;
        EXPECT_TRUE(isPlain || isCritical) << blow << " is not " << damage;
        criticals += !isPlain || (isCritical && blow > most);
        sum += (least + most) / 2;
    }
    const auto count = float(blows.felt.size()), rate = Told("CritRate") / 100;
    if (most < least * harder) {  // four deviations happen by chance: few blows, rare criticals, thousands of walks
        EXPECT_NEAR(float(criticals) / count, rate, 6 * std::sqrt(std::max(rate, 0.01f) / count) + 0.01f) << "CritRate";
    }
    EXPECT_NEAR(blows.healed / sum * 100, Told("LifeSteal"), Told("LifeSteal") * 0.15f + 0.1f) << "LifeSteal";

    // his rest, and his way back
    goblin.PushEnemy();
    hero.maxHealth = 1e5f;
    hero.health = 1;
    Pass(12);
    const float before = hero.health;
    Pass(5);
    Expect("HpRegen", (hero.health - before) / 5, 0.02f);
    Hit(hero, 1e9f);
    float seconds = 0;
    for (; seconds < 100 && hero.isDead; seconds += 0.1f) Pass(0.1f);
    Expect("RespawnTime", seconds, 0.02f);
    if (shoots) Expect("AtkRange", hero.myDetectRange->Radius());
}

}  // namespace

TEST(RandomPromises, HeroesFightAsTheirCardsSay) {
    WalkAtRandom(14, [](unsigned seed) { HeroCard(seed).Compare(); });
}
