#include "design/units/hero_tables.h"
#include "hero_fixture.h"

// What cards and texts promise, measured.

namespace {
struct Promises : testing::Test, HeroField {};
}  // namespace

TEST_F(Promises, ClothesMakeEachHeroHitHarderWithWhatHeHas) {
    for (const auto& skin : Tables::heroSkins) {
        SCOPED_TRACE(skin->heroId);
        HeroProgress progress;
        const HeroStats plain = Tables::heroes[skin->heroId]->StrengthWith(progress).total;
        progress.skin = skin;
        const HeroStats worn = Tables::heroes[skin->heroId]->StrengthWith(progress).total;
        for (const auto damage :
             {&HeroStats::minDamage, &HeroStats::maxDamage, &HeroStats::minRangedDamage, &HeroStats::maxRangedDamage})
            EXPECT_FLOAT_EQ(worn.*damage, plain.*damage > 0 ? plain.*damage + skin->damage : 0);
        EXPECT_FLOAT_EQ(worn.health, plain.health + skin->health);
    }
}

TEST_F(Promises, RunesThatTurnArmourIntoDamageWorkWithEveryBlowAndShot) {
    for (const auto& row : Tables::heroes)
        for (const bool isFar : {false, true}) {
            if (isFar && row->attackRange <= 0) continue;
            SCOPED_TRACE(row->myName + (isFar ? " from afar" : ""));
            BaseHero& hero = Hero(row->id, {float(row->id) * 10, 0});
            BaseEnemy& goblin = Goblin(Vec2(hero.Position()) - Vec2{isFar ? 1.9f : 0.7f, 0}, 1e9f);
            goblin.armor = goblin.resistance = 1e6f;  // plain blows do nothing
            for (const auto runes : {&BaseHeroDataModule::bonusDamageBaseOnArmor,
                                     &BaseHeroDataModule::bonusDamageBaseOnResistance}) {
                hero.dataModule.*runes = {0.5f, 1, (hero.dataModule.*runes).statType};
                const float before = goblin.health;
                Pass(4);
                EXPECT_GT(before - goblin.health, 4e5f);
                (hero.dataModule.*runes).percent = 0;
            }
            goblin.PushEnemy();
            hero.GetNode().SetActive(false);
        }
}
