#include "../units/blows.h"
#include "../units/hero_fixture.h"
#include "battle/items/power_item.h"
#include "design/upgrades/upgrade_tables.h"

// Each power item with all its upgrades does what their texts promise.
namespace {
struct PowerItemPromises : testing::Test, HeroField {
    Blows blows;

    // The number {place} in the text of an upgrade.
    static float Told(PowerType item, int step, int place = 0) {
        const std::string hole = "{" + std::to_string(place) + "}";
        return std::stof(Tables::itemUpgrades[int(item)]->rows.at(size_t(step))->GetDescription(step, hole));
    }
    PowerItem& Use(PowerType type, const char* name) {
        auto& item = *Node::Make("item").Add(*Engine::Type::Find(name)).As<PowerItem>();
        item.SetData(Tables::PowerItemWith(type, 5));
        item.Use({});
        return item;
    }
    template<class Row>
    static const Row& Plain(PowerType type) {
        return dynamic_cast<const Row&>(*Tables::powerItems[int(type)]);
    }
};
}  // namespace

TEST_F(PowerItemPromises, StarsPierceResistanceAndBurn) {
    BaseEnemy& goblin = Goblin({}, 10000);
    goblin.resistance = 100;
    Use(PowerType::Meteor, "MeteorItem");
    Pass(6);
    const float damage = Plain<MeteorItemData>(PowerType::Meteor).damage + Told(PowerType::Meteor, 3);
    EXPECT_GT(blows.Count(damage / (2 - Told(PowerType::Meteor, 0) / 100), 0.5f), 0);
    EXPECT_EQ(blows.Count(100 * Told(PowerType::Meteor, 4, 1), 0.5f), int(Told(PowerType::Meteor, 4)));
}

TEST_F(PowerItemPromises, FrostLastsBitesAndMakesArmourBrittle) {
    const auto& plain = Plain<FrozenItemData>(PowerType::Frozen);
    BaseEnemy& goblin = Goblin({});
    goblin.armor = goblin.resistance = 200;
    Use(PowerType::Frozen, "FrozenItem");
    const float seconds = plain.freezeTime + Told(PowerType::Frozen, 0);
    Pass(seconds - 0.1f);
    EXPECT_TRUE(goblin.IsStun());
    EXPECT_FLOAT_EQ(goblin.armor, 200 - plain.reduceArmor - Told(PowerType::Frozen, 4));
    EXPECT_FLOAT_EQ(goblin.resistance, 200 - plain.reduceResistance - Told(PowerType::Frozen, 4));
    constexpr float kFirstBite = 0.6f;
    EXPECT_EQ(blows.Count(Told(PowerType::Frozen, 3), 0.5f), 1 + int(seconds - 0.1f - kFirstBite));
    Pass(0.2f);
    EXPECT_FALSE(goblin.IsStun());
}

TEST_F(PowerItemPromises, SoupHealsAndNobodyWhoEatsFalls) {
    const auto& plain = Plain<HealingWardItemData>(PowerType::HealingWard);
    BaseHero& hero = Hero(0);
    hero.maxHealth = 1000;
    hero.regenRate = 0;
    hero.health = 1;
    Use(PowerType::HealingWard, "HealingWardItem");
    Pass(Told(PowerType::HealingWard, 4) - 0.1f);
    Hit(hero, 1e6f);
    EXPECT_FALSE(hero.isDead);
    Pass(12);
    const int meals = int(plain.duration + Told(PowerType::HealingWard, 0));
    EXPECT_FLOAT_EQ(hero.health, 1 + float(meals) * (plain.healPerSecond + Told(PowerType::HealingWard, 3)));
    Hit(hero, 1e6f);
    EXPECT_TRUE(hero.isDead);
}

TEST_F(PowerItemPromises, EachBlowOfSirCobbleShortensTheWait) {
    Goblin({-0.5f, 0});
    const PowerItem& item = Use(PowerType::Cobble, "CobbleItem");
    Pass(3);
    const BaseHero& cobble = *HeroSpawner::GetHeroActive(CobbleItemData::HeroId);
    EXPECT_FLOAT_EQ(cobble.lifeSteal, Told(PowerType::Cobble, 2) / 100);
    blows.felt.clear();
    const float left = item.SecondsLeft();
    Pass(20);
    EXPECT_NEAR(left - item.SecondsLeft(), 20 + float(blows.felt.size()) * Told(PowerType::Cobble, 1),
                Told(PowerType::Cobble, 1) + 0.01f);
}

TEST_F(PowerItemPromises, JackTakesAPartOfTheHealthAndWhoeverIsNearlyOut) {
    const auto& plain = Plain<LandMineItemData>(PowerType::LandMine);
    const float blast = plain.damage + Told(PowerType::LandMine, 0), limit = 10 * Told(PowerType::LandMine, 4, 1);
    BaseEnemy &strong = Goblin({}, 1000), &weak = Goblin({0.2f, 0}, 1000);
    strong.armor = weak.armor = 0;
    weak.health = blast + limit - 1;
    Use(PowerType::LandMine, "LandMineItem");
    Pass(2.3f + plain.stunTime + Told(PowerType::LandMine, 3) - 0.1f);
    EXPECT_FLOAT_EQ(strong.health, 1000 - blast - 10 * Told(PowerType::LandMine, 4));
    EXPECT_TRUE(strong.IsStun());
    EXPECT_TRUE(weak.isDead);
    Pass(0.3f);
    EXPECT_FALSE(strong.IsStun());
}
