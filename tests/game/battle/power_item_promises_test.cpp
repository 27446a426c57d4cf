#include "../units/attack_recorder.h"
#include "../units/test_battlefield.h"
#include "battle/items/power_item.h"
#include "design/config_statics.h"
#include "design/upgrades/upgrade_tables.h"

// Each power item with all its upgrades does what their texts promise.
namespace {
struct PowerItemPromises : testing::Test, TestBattlefield {
    DamageRecorder recorder;

    // The number {place} in the text of an upgrade.
    static float NumberInText(PowerType item, int step, int place = 0) {
        const std::string hole = "{" + std::to_string(place) + "}";
        return std::stof(Tables::powerItemUpgrades[int(item)]->rows.at(size_t(step))->GetDescription(hole));
    }
    PowerItem& UseItem(PowerType type, const char* name) {
        auto& item = *Node::Make("item").Add(*Engine::Type::Find(name)).As<PowerItem>();
        item.SetData(Tables::UpgradedPowerItem(type, 5));
        item.Use({});
        return item;
    }
    template<class Row>
    static const Row& BaseRow(PowerType type) {
        return dynamic_cast<const Row&>(*Tables::powerItems[int(type)]);
    }
};
}  // namespace

TEST_F(PowerItemPromises, StarsPierceResistanceAndBurn) {
    BaseEnemy& goblin = SpawnGoblin({}, 10000);
    goblin.resistance = 100;
    UseItem(PowerType::Meteor, "MeteorItem");
    RunSeconds(6);
    const float damage = BaseRow<MeteorItemData>(PowerType::Meteor).damage + NumberInText(PowerType::Meteor, 3);
    EXPECT_GT(recorder.Count(damage / (2 - NumberInText(PowerType::Meteor, 0) / 100), 0.5f), 0);
    EXPECT_EQ(recorder.Count(100 * NumberInText(PowerType::Meteor, 4, 1), 0.5f),
              int(NumberInText(PowerType::Meteor, 4)));
}

TEST_F(PowerItemPromises, FrostStunsHurtsAndReducesArmour) {
    const auto& plain = BaseRow<FrozenItemData>(PowerType::Frozen);
    BaseEnemy& goblin = SpawnGoblin({});
    goblin.armor = goblin.resistance = 200;
    UseItem(PowerType::Frozen, "FrozenItem");
    const float seconds = plain.freezeTime + NumberInText(PowerType::Frozen, 0);
    RunSeconds(seconds - 0.1f);
    EXPECT_TRUE(goblin.IsStunned());
    EXPECT_FLOAT_EQ(goblin.armor, 200 - plain.reduceArmor - NumberInText(PowerType::Frozen, 4));
    EXPECT_FLOAT_EQ(goblin.resistance, 200 - plain.reduceResistance - NumberInText(PowerType::Frozen, 4));
    constexpr float kFirstDamageDelay = 0.6f;
    EXPECT_EQ(recorder.Count(NumberInText(PowerType::Frozen, 3), 0.5f), 1 + int(seconds - 0.1f - kFirstDamageDelay));
    RunSeconds(0.2f);
    EXPECT_FALSE(goblin.IsStunned());
}

TEST_F(PowerItemPromises, SoupHealsAndPreventsDeath) {
    const auto& plain = BaseRow<HealingWardItemData>(PowerType::HealingWard);
    BaseHero& hero = SpawnHero(0);
    hero.maxHealth = 1000;
    hero.regenRate = 0;
    hero.health = 1;
    UseItem(PowerType::HealingWard, "HealingWardItem");
    RunSeconds(NumberInText(PowerType::HealingWard, 4) - 0.1f);
    DealDamage(hero, 1e6f);
    EXPECT_FALSE(hero.isDead);
    RunSeconds(12);
    const int meals = int(plain.duration + NumberInText(PowerType::HealingWard, 0));
    EXPECT_FLOAT_EQ(hero.health, 1 + float(meals) * (plain.healPerSecond + NumberInText(PowerType::HealingWard, 3)));
    DealDamage(hero, 1e6f);
    EXPECT_TRUE(hero.isDead);
}

TEST_F(PowerItemPromises, SirCobblesHitsShortenTheCooldown) {
    SpawnGoblin({-0.5f, 0});
    const PowerItem& item = UseItem(PowerType::Cobble, "CobbleItem");
    RunSeconds(3);
    const BaseHero& cobble = *HeroSpawner::FindActiveHero(ConfigStatics::SUMMONED_HERO_ID);
    EXPECT_FLOAT_EQ(cobble.lifeSteal, NumberInText(PowerType::Cobble, 2) / 100);
    recorder.damages.clear();
    const float left = item.SecondsLeft();
    RunSeconds(20);
    EXPECT_NEAR(left - item.SecondsLeft(), 20 + float(recorder.damages.size()) * NumberInText(PowerType::Cobble, 1),
                NumberInText(PowerType::Cobble, 1) + 0.01f);
}

TEST_F(PowerItemPromises, JackTakesAPartOfTheHealthAndKillsWeakEnemies) {
    const auto& plain = BaseRow<LandMineItemData>(PowerType::LandMine);
    const float blast = plain.damage + NumberInText(PowerType::LandMine, 0),
                limit = 10 * NumberInText(PowerType::LandMine, 4, 1);
    BaseEnemy &strong = SpawnGoblin({}, 1000), &weak = SpawnGoblin({0.2f, 0}, 1000);
    strong.armor = weak.armor = 0;
    weak.health = blast + limit - 1;
    UseItem(PowerType::LandMine, "LandMineItem");
    RunSeconds(2.3f + plain.stunTime + NumberInText(PowerType::LandMine, 3) - 0.1f);
    EXPECT_FLOAT_EQ(strong.health, 1000 - blast - 10 * NumberInText(PowerType::LandMine, 4));
    EXPECT_TRUE(strong.IsStunned());
    EXPECT_TRUE(weak.isDead);
    RunSeconds(0.3f);
    EXPECT_FALSE(strong.IsStunned());
}
